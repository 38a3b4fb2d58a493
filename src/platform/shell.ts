import { Capacitor, SystemBars, SystemBarsStyle, SystemBarType } from '@capacitor/core'
import { setting } from '@/setting'
import { service } from './service'

/** Runs what has no meaning in a browser and no outcome that anybody waits for. */
function onPhone(job: () => Promise<unknown>): void {
  if (Capacitor.isNativePlatform()) job().catch(console.warn)
}

async function installed(field: 'build' | 'version'): Promise<string> {
  if (!Capacitor.isNativePlatform()) return setting.code_version
  const { App } = await import('@capacitor/app')
  return (await App.getInfo())[field]
}

/** The installed app around the pages. */
export const shell = service('shell', {
  versionCode: () => installed('build'),
  /** The version as people read it. */
  versionName: () => installed('version'),

  /** Opens a web address in the phone's browser; any other address opens nothing. */
  openOutside(url: string): void {
    if (!/^https?:\/\//i.test(url)) return
    if (!Capacitor.isNativePlatform()) open(url, '_blank', 'noopener')
    onPhone(async () => (await import('@capacitor/app-launcher')).AppLauncher.openUrl({ url }))
  },

  /** Android only: iOS lets no app end itself. */
  exit(): void {
    onPhone(async () => (await import('@capacitor/app')).App.exitApp())
  },

  onBackKey(listener: () => void): void {
    onPhone(async () => (await import('@capacitor/app')).App.addListener('backButton', () => listener()))
  },

  hideSplash(): void {
    onPhone(async () => (await import('@capacitor/splash-screen')).SplashScreen.hide())
  },

  /** Sets the colour of the status bar's text; the page reaches under the bar. */
  setStatusBar(text: 'dark' | 'light'): void {
    // An older web view of Android's reports no safe area. Its pages stay below the bar, whose text fits the phone's theme.
    const isBelow = Number(/Chrome\/(\d+)/.exec(navigator.userAgent)?.[1]) < 140
    // The styles are named after the background.
    const style = text === 'dark' ? SystemBarsStyle.Light : SystemBarsStyle.Dark
    onPhone(() =>
      SystemBars.setStyle({ style: isBelow ? SystemBarsStyle.Default : style, bar: SystemBarType.StatusBar }),
    )
  },
})
