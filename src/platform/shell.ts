import { Capacitor, SystemBars, SystemBarsStyle, SystemBarType } from '@capacitor/core'
import { setting } from '@/setting'
import { service } from './service'

/** Runs a job on phones only, and logs its failure. */
function onPhone(job: () => Promise<unknown>): void {
  if (Capacitor.isNativePlatform()) job().catch(console.warn)
}

async function installed(field: 'build' | 'version'): Promise<string> {
  if (!Capacitor.isNativePlatform()) return setting.code_version
  const { App } = await import('@capacitor/app')
  return (await App.getInfo())[field]
}

/** The installed app: its version, its status bar, its exit. */
export const shell = service('shell', {
  versionCode: () => installed('build'),
  /** Resolves to the version, for display. */
  versionName: () => installed('version'),

  /** Opens a web address in the phone's browser. Ignores other URLs. */
  openOutside(url: string): void {
    if (!/^https?:\/\//i.test(url)) return
    if (!Capacitor.isNativePlatform()) open(url, '_blank', 'noopener')
    onPhone(async () => (await import('@capacitor/app-launcher')).AppLauncher.openUrl({ url }))
  },

  /** Closes the app. Android only, because iOS does not allow it. */
  exit(): void {
    onPhone(async () => (await import('@capacitor/app')).App.exitApp())
  },

  onBackKey(listener: () => void): void {
    onPhone(async () => (await import('@capacitor/app')).App.addListener('backButton', () => listener()))
  },

  hideSplash(): void {
    onPhone(async () => (await import('@capacitor/splash-screen')).SplashScreen.hide())
  },

  /** Sets the text colour of the status bar, which covers the top of the page. */
  setStatusBar(text: 'dark' | 'light'): void {
    // Older Android web views report no safe area. Their pages start below the bar, whose text follows the phone's
    // theme.
    const isBelow = Number(/Chrome\/(\d+)/.exec(navigator.userAgent)?.[1]) < 140
    // The names of the styles refer to the background.
    const style = text === 'dark' ? SystemBarsStyle.Light : SystemBarsStyle.Dark
    onPhone(() =>
      SystemBars.setStyle({ style: isBelow ? SystemBarsStyle.Default : style, bar: SystemBarType.StatusBar }),
    )
  },
})
