import { Capacitor } from '@capacitor/core'
import { currentPage } from '@/runtime/navigation'
import { repeatIfAway, startTimer } from './away'
import { service } from './service'

const FAILURE = '无法打开该链接'

/** Rejects when the app has been visible for three seconds without a break. */
const threeSeconds = () => repeatIfAway(() => new Promise<never>((_, reject) => startTimer(3000, reject)))

/** Shows external pages in the phone's browser, because inside the app they could misuse the app's permissions. */
export const webView = service('webView', {
  /** Opens a web address in a browser tab above the app, or else in the browser itself. The app keeps running. */
  async open(url: string): Promise<void> {
    if (!/^https?:\/\//i.test(url)) throw new Error(FAILURE)
    const {
      AndroidViewStyle,
      DefaultSystemBrowserOptions: { android, iOS },
      InAppBrowser,
    } = await import('@capacitor/inappbrowser')
    const options = { iOS, android: { ...android, showTitle: true, viewStyle: AndroidViewStyle.FULL_SCREEN } }
    const page = currentPage()
    try {
      const opening = InAppBrowser.openInSystemBrowser({ url, options })
      // Some Android phones do not let the browser start in the background. `opening` then never settles.
      await (Capacitor.getPlatform() === 'android' ? Promise.race([opening, threeSeconds()]) : opening)
    } catch {
      const hasUserLeft = currentPage() !== page
      if (hasUserLeft) return
      // Some Android browsers cannot show a page above another app. On a slow phone, the tab may still open afterwards.
      // Do not close the tab then, because this would show the app again instead of the browser.
      await InAppBrowser.openInExternalBrowser({ url }).catch(() => Promise.reject(new Error(FAILURE)))
    }
  },
})
