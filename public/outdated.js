// Runs before the app and, unlike it, on any browser: so it keeps to the oldest syntax. The app needs Chrome 88 or
// Safari 16.4 (`cssTarget` in vite.config.ts); Chrome has known `aspect-ratio` since that version.
;(function () {
  if (window.CSS && CSS.supports && CSS.supports('aspect-ratio', '1')) return
  document.body.innerHTML =
    '<div style="padding: 40vh 24px 0; background: #fff; height: 100vh; text-align: center; font-size: 16px">' +
    '<h1 style="font-size: 20px">请更新后使用</h1>' +
    '<p style="margin: 12px 0; line-height: 1.6">手机的浏览器组件版本过低，无法打开本应用。请更新手机系统，然后重新打开。部分手机也可以在应用商店更新“Android System WebView”。</p>' +
    '</div>'
  // The start screen would stay in front until the app has drawn its first page.
  if (window.Capacitor) window.Capacitor.nativePromise('SplashScreen', 'hide', {})
})()
