// Runs before the app and, unlike it, on any browser: so it keeps to the oldest syntax. The build needs Chrome 111 or
// Safari 16.4 (`target` in vite.config.ts); colours have been mixed since about then.
;(function () {
  if (window.CSS && CSS.supports && CSS.supports('color', 'color-mix(in srgb, red, red)')) return
  document.body.innerHTML =
    '<div style="padding: 40vh 24px 0; background: #fff; height: 100vh; text-align: center; font-size: 16px">' +
    '<h1 style="font-size: 20px">请更新后使用</h1>' +
    '<p style="margin: 12px 0; line-height: 1.6">手机的浏览器组件版本过低，无法打开本应用。请更新手机系统，或在应用商店更新“Android System WebView”和 Chrome，然后重新打开。</p>' +
    '</div>'
  // The start screen would stay in front until the app has drawn its first page.
  if (window.Capacitor) window.Capacitor.nativePromise('SplashScreen', 'hide', {})
})()
