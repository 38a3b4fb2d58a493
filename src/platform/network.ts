import { service } from './service'

export const network = service('network', {
  /** Reports the network type now and at every change: "wifi", "cellular", "none" or "unknown". */
  watch(listener: (type: string) => void): void {
    void import('@capacitor/network').then(async ({ Network }) => {
      listener((await Network.getStatus()).connectionType)
      await Network.addListener('networkStatusChange', (status) => listener(status.connectionType))
    })
  },
})
