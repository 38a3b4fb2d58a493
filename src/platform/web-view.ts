import { Capacitor } from '@capacitor/core'
import { service } from './service'

/**
 * A native web view, apart from the app's own. A frame would stand beside the bridge to the phone, and on iOS that
 * bridge does not ask which frame a message comes from.
 */
export const webView = service('webView', {
  /** A browser has none, and no bridge either. */
  isAvailable: (): boolean => Capacitor.isNativePlatform(),

  /** Shows a web address over the app, and resolves when the user has closed it. */
  async open(url: string): Promise<void> {
    if (!/^https?:\/\//i.test(url)) throw new Error('无法打开该链接')
    const { InAppBrowser, DefaultWebViewOptions: defaults } = await import('@capacitor/inappbrowser')
    let onClosed = () => {}
    const closed = new Promise<void>((resolve) => (onClosed = resolve))
    const listener = await InAppBrowser.addListener('browserClosed', onClosed)
    try {
      await InAppBrowser.openInWebView({
        url,
        options: {
          ...defaults,
          closeButtonText: '关闭',
          // The plugin would clear the app's own cache and cookies too.
          clearCache: false,
          clearSessionCache: false,
          iOS: { ...defaults.iOS, allowInLineMediaPlayback: true },
        },
      })
      await closed
    } finally {
      await listener.remove()
    }
  },
})
