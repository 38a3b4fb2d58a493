import { Capacitor } from '@capacitor/core'
import { service } from './service'

/**
 * Shows external pages in the phone's own browser, in a tab above the app. A frame would be unsafe, because on iOS
 * Capacitor's bridge accepts messages from all frames. So would a web view of the app, because on Android it passes the
 * app's permissions to the page: microphone, camera and position.
 */
export const webView = service('webView', {
  /** False in a browser: there is no bridge, so a frame is safe. */
  isAvailable: (): boolean => Capacitor.isNativePlatform(),

  /** Opens a web address above the app, which keeps running. */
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
