import type { ConnectionType } from '@capacitor/network'
import { service } from './service'

export type { ConnectionType }

export const network = service('network', {
  /** Reports the type of the phone's network now and at every change. */
  watch(listener: (type: ConnectionType) => void): void {
    void import('@capacitor/network').then(async ({ Network }) => {
      listener((await Network.getStatus()).connectionType)
      await Network.addListener('networkStatusChange', (status) => listener(status.connectionType))
    })
  },
})
