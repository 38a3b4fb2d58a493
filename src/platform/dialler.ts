import { Capacitor } from '@capacitor/core'
import { service } from './service'

export const dialler = service('dialler', {
  /** Opens the dialler. A "," in the number causes a pause before the extension. */
  async call(number: string): Promise<void> {
    const url = `tel:${encodeURI(number).replaceAll('#', '%23')}`
    if (!Capacitor.isNativePlatform()) return location.assign(url)
    const { AppLauncher } = await import('@capacitor/app-launcher')
    if (!(await AppLauncher.openUrl({ url })).completed) throw new Error('当前设备无法拨打电话')
  },
})
