import type { CapacitorConfig } from '@capacitor/cli'

export default {
  appId: 'com.tenvara.app',
  appName: 'Tenvara',
  webDir: 'dist/production',
  backgroundColor: '#ffffff',
  // The bridge would log every call's data, the login token among it.
  loggingBehavior: 'none',
  android: { minWebViewVersion: 111 },
  plugins: {
    // The start screen stays until the first page is drawn.
    SplashScreen: { launchAutoHide: false, backgroundColor: '#ffffff' },
    // The pages reach under the system's bars, and keep clear of them by the safe area.
    SystemBars: { style: 'LIGHT', insetsHandling: 'native', initialViewportFitValueHint: 'cover' },
  },
} satisfies CapacitorConfig
