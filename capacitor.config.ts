import type { CapacitorConfig } from '@capacitor/cli'

export default {
  appId: 'com.tenvara.app',
  appName: 'Tenvara',
  webDir: 'dist/production',
  backgroundColor: '#ffffff',
  // Capacitor would log the data of every plugin call, including the login token.
  loggingBehavior: 'none',
  android: { minWebViewVersion: 111 },
  plugins: {
    // The app hides the splash screen itself, after it has rendered the first page.
    SplashScreen: { launchAutoHide: false, backgroundColor: '#ffffff' },
    // Pages extend behind the phone's status bar and navigation bar. The safe area keeps their content clear of both.
    SystemBars: { style: 'LIGHT', insetsHandling: 'native', initialViewportFitValueHint: 'cover' },
  },
} satisfies CapacitorConfig
