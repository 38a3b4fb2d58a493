import type { CapacitorConfig } from '@capacitor/cli'
import manifest from './package.json' with { type: 'json' }

export default {
  appId: 'com.tenvara.app',
  appName: 'Tenvara',
  webDir: 'dist/production',
  backgroundColor: '#ffffff',
  // Capacitor would log the data of every plugin call, including the login token.
  loggingBehavior: 'none',
  android: { minWebViewVersion: 88 },
  // `capacitor-native-settings` contains private addresses of iOS, for which Apple refuses apps.
  ios: { includePlugins: Object.keys(manifest.dependencies).filter((name) => name !== 'capacitor-native-settings') },
  plugins: {
    // The app hides the splash screen itself, after it has rendered the first page. It must not fade out: the plugin's
    // listener for that crashes on Android 12 and 13 if the user leaves the app during the splash screen and returns.
    SplashScreen: { launchAutoHide: false, launchFadeOutDuration: 0, backgroundColor: '#ffffff' },
    // On most phones, pages extend behind the status bar and the navigation bar. The safe area keeps their content clear.
    SystemBars: { style: 'LIGHT', insetsHandling: 'native', initialViewportFitValueHint: 'cover' },
  },
} satisfies CapacitorConfig
