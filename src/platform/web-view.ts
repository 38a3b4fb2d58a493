import { Capacitor } from '@capacitor/core'
import { service } from './service'

/**
 * The phone's own browser, in a tab over the app. A frame would stand beside the bridge to the phone, and on iOS that
 * bridge does not ask which frame a message comes from; a web view of the app's would hand the page on Android whatever
 * the app itself may use: the microphone, the camera, the place.
 */
export const webView = service('webView', {
  /** A browser needs none, for it has no bridge. */
  isAvailable: (): boolean => Capacitor.isNativePlatform(),

  /** Shows a web address over the app, which goes on below it. */
  async open(url: string): Promise<void> {
    if (!/^https?:\/\//i.test(url)) throw new Error('无法打开该链接')
    const {
      AndroidViewStyle,
      DefaultSystemBrowserOptions: { android, iOS },
      InAppBrowser,
    } = await import('@capacitor/inappbrowser')
    const options = { iOS, android: { ...android, showTitle: true, viewStyle: AndroidViewStyle.FULL_SCREEN } }
    await InAppBrowser.openInSystemBrowser({ url, options })
  },
})
