import { service } from './service'

/** Shows external pages in the phone's browser, because inside the app they could misuse the app's permissions. */
export const webView = service('webView', {
  /** Opens a web address in a browser tab above the app, or else in the browser itself. The app keeps running. */
  async open(url: string): Promise<void> {
    if (!/^https?:\/\//i.test(url)) throw new Error('无法打开该链接')
    const {
      AndroidViewStyle,
      DefaultSystemBrowserOptions: { android, iOS },
      InAppBrowser,
    } = await import('@capacitor/inappbrowser')
    const options = { iOS, android: { ...android, showTitle: true, viewStyle: AndroidViewStyle.FULL_SCREEN } }
    // Some Android browsers cannot show a page above another app.
    await InAppBrowser.openInSystemBrowser({ url, options }).catch(() => InAppBrowser.openInExternalBrowser({ url }))
  },
})
