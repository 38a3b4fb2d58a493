import { Capacitor } from '@capacitor/core'
import { service } from './service'
import { system } from './system'

export const dialler = service('dialler', {
  /**
   * Opens the phone's dialler with a number, such as "4001234567,89". The dialler pauses at the comma, and then dials
   * the extension 89.
   */
  async call(number: string): Promise<void> {
    const url = `tel:${encodeURI(number).replaceAll('#', '%23')}`
    if (!Capacitor.isNativePlatform()) return location.assign(url)
    const { AppLauncher } = await import('@capacitor/app-launcher')
    const { completed } = await AppLauncher.openUrl({ url })
    // An iPhone first asks the user whether to call. If they cancel, the call is not completed either.
    const isCancelled = system.info.model.startsWith('iPhone')
    if (!completed && !isCancelled) throw new Error('当前设备无法拨打电话')
  },
})
