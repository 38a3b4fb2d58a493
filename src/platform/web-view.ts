import { Capacitor } from '@capacitor/core'
import { service } from './service'

/**
 * Shows external pages in the phone's own browser, in a tab above the app. Showing them inside the app would be unsafe.
 * On iOS, a page in a frame could send messages to Capacitor's bridge. On Android, a page in a web view would have the
 * app's permissions for microphone, camera and position.
 */
export const webView = service('webView', {
  /**
   * Returns whether external websites can open in the phone's own browser. This is only possible in the installed app.
   * If the app itself runs in a web browser, it shows external websites in a frame. In the installed app, a frame would
   * be unsafe, because the website in it could use functions of the phone that only the app may use.
   */
  isAvailable: (): boolean => Capacitor.isNativePlatform(),

  /** Opens a web address in a browser tab above the app. The app keeps running. */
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
