import type { CapacitorConfig } from '@capacitor/cli'

export default {
  appId: 'com.tenvara.app',
  appName: 'Tenvara',
  webDir: 'dist/production',
  backgroundColor: '#ffffff',
  // The bridge would log every call's data, the login token among it.
  loggingBehavior: 'none',
  android: { adjustMarginsForEdgeToEdge: 'auto' },
  plugins: {
    // The start screen stays until the first page is drawn.
    SplashScreen: { launchAutoHide: false, backgroundColor: '#ffffff' },
    StatusBar: { overlaysWebView: false, style: 'LIGHT', backgroundColor: '#f7f7f7' },
  },
} satisfies CapacitorConfig
