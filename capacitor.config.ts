import type { CapacitorConfig } from '@capacitor/cli'

export default {
  appId: 'com.tenvara.app',
  appName: 'Tenvara',
  webDir: 'dist/production',
  backgroundColor: '#ffffff',
  // The bridge would log every call's data, the login token among it.
  loggingBehavior: 'none',
  android: { adjustMarginsForEdgeToEdge: 'auto', minWebViewVersion: 111 },
  plugins: {
    // The start screen stays until the first page is drawn.
    SplashScreen: { launchAutoHide: false, backgroundColor: '#ffffff' },
    // iOS takes these values anew after every view that covered the app, so whether the page reaches under the bar is
    // set for iOS here, and for Android in `platform/shell.ts`.
    StatusBar: { overlaysWebView: true, style: 'LIGHT', backgroundColor: '#f7f7f7' },
  },
} satisfies CapacitorConfig
