import { Capacitor, SystemBars, SystemBarsStyle, SystemBarType } from '@capacitor/core'
import { setting } from '@/setting'
import { service } from './service'

/** Runs a job if the app is installed on a phone. Logs errors instead of throwing them. */
function onPhone(job: () => Promise<unknown>): void {
  if (Capacitor.isNativePlatform()) job().catch(console.warn)
}

/**
 * Whether the status bar lies over the page. On older Android phones, the page begins below the bar, which is then white:
 * see `scripts/phone/android.ts`.
 */
const coversPage = () => parseFloat(getComputedStyle(document.documentElement).getPropertyValue('--safe-top')) > 0

/** Whether the app is as wide as the window, so that the status bar does not lie beside it: see `base.css`. */
const fullWidth = matchMedia('(max-width: 440px)')

/** Whether the status bar lies over a page with a dark title bar. */
let isOverDarkPage = false

function updateStatusBar() {
  // The names of the styles describe the background, so light text needs the style `Dark`.
  const style = isOverDarkPage && fullWidth.matches ? SystemBarsStyle.Dark : SystemBarsStyle.Light
  onPhone(() => SystemBars.setStyle({ style, bar: SystemBarType.StatusBar }))
}
fullWidth.addEventListener('change', updateStatusBar)

async function installed(field: 'build' | 'version'): Promise<string> {
  if (!Capacitor.isNativePlatform()) return setting.code_version
  const { App } = await import('@capacitor/app')
  return (await App.getInfo())[field]
}

/** Functions for the installed app itself, such as its version, its status bar and closing it. */
export const shell = service('shell', {
  /** False if the app runs in a browser. */
  isInstalled: (): boolean => Capacitor.isNativePlatform(),

  versionCode: () => installed('build'),
  /** Resolves to the app's version as the user knows it, such as "2.1.0". */
  versionName: () => installed('version'),

  /** Opens a web address in the phone's browser. Ignores other URLs. */
  openOutside(url: string): void {
    if (!/^https?:\/\//i.test(url)) return
    if (!Capacitor.isNativePlatform()) open(url, '_blank', 'noopener')
    onPhone(async () => (await import('@capacitor/app-launcher')).AppLauncher.openUrl({ url }))
  },

  /** Closes the app. Only works on Android, because iOS does not allow it. */
  exit(): void {
    onPhone(async () => (await import('@capacitor/app')).App.exitApp())
  },

  onBackKey(listener: () => void): void {
    onPhone(async () => (await import('@capacitor/app')).App.addListener('backButton', () => listener()))
  },

  hideSplash(): void {
    onPhone(async () => (await import('@capacitor/splash-screen')).SplashScreen.hide())
  },

  /** Sets the text colour of the phone's status bar. Beside the app's column, for example on tablets, it stays dark. */
  setStatusBar(text: 'dark' | 'light'): void {
    // Not measured when the width changes, because the safe area may still be that of a full-screen video then.
    isOverDarkPage = text === 'light' && coversPage()
    updateStatusBar()
  },

  /**
   * Shows the bar above an iPhone's keyboard, which `@capacitor/keyboard` hides. Number pads have no other key that closes
   * them, and a tap beside the field does not either.
   */
  showKeyboardBar(): void {
    if (Capacitor.getPlatform() !== 'ios') return
    onPhone(async () => (await import('@capacitor/keyboard')).Keyboard.setAccessoryBarVisible({ isVisible: true }))
  },
})
