import { Capacitor } from '@capacitor/core'

/** Opens the phone's settings at the page with the permissions of this app. */
export async function openAppSettings(): Promise<void> {
  if (Capacitor.getPlatform() === 'ios') {
    const { AppLauncher } = await import('@capacitor/app-launcher')
    await AppLauncher.openUrl({ url: 'app-settings:' })
  } else {
    const { NativeSettings, AndroidSettings } = await import('capacitor-native-settings')
    await NativeSettings.openAndroid({ option: AndroidSettings.ApplicationDetails })
  }
}
