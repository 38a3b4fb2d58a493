import './styles/tokens.css'
import './styles/base.css'
import { createPinia } from 'pinia'
import { createApp, h, nextTick, watch, watchEffect, type Component } from 'vue'
import { api, reportUnhandled } from './api'
import { isConsentDue, whenAgreed } from './platform/consent'
import { push } from './platform/push'
import { shell } from './platform/shell'
import { storage } from './platform/storage'
import { system } from './platform/system'
import { installRouter } from './router'
import type { PageRow } from './router/page'
import { waitWithTimeout, resolveRoute, router, whenSettled, whenIdle } from './runtime'
import { followInAddressBar, locationInBar, ownerInBar } from './runtime/address-bar'
import { reloadFailedPictures } from './runtime/failed-pictures'
import { goBack, launch } from './runtime/navigation'
import PageStack from './runtime/page-stack.vue'
import { useUsersStore, useVideoStore } from './store'
import { connectSession } from './store/session'
import { sweepStore } from './store/stored'
import { locationOf } from './utils'
import { checkVersion } from './utils/version'
import { views } from './views'
import StartScreen from './views/components/start-screen.vue'

/** The iPhone models with a home bar, for which the safe area is not reliable. */
const MODELS_WITH_HOME_BAR = /iPhone ?(X|11|12)/

/**
 * Disables zooming on iPhones: they zoom in when a small input gets the focus, and the user cannot zoom out again.
 * Other systems do not do this, and would also disable pinch gestures.
 */
function forbidZoom() {
  if (system.isIOS()) document.querySelector<HTMLMetaElement>('meta[name=viewport]')!.content += ', maximum-scale=1'
}

/** Opens the URL with which the app was started, or the guide, if the user must agree to the privacy terms first. */
async function openFirstPage() {
  if (isConsentDue()) return router.replaceAll(locationInBar())
  if (ownerInBar()) await waitWithTimeout(useUsersStore().actionSilentLogin(), true)
  return launch(locationInBar())
}

/** Registers the phone for push notifications. Called again for each user, so that nobody gets another user's. */
async function registerForPush() {
  const client_id = await push.clientId().catch(() => undefined)
  if (client_id) api.postAppUser({ client_id, os: system.info.platform }).catch(() => {})
}

function openPushedPage({ url = '', id = '' }: { url?: string; id?: string | number }) {
  const target = locationOf(url + (id ?? ''))
  if (target) void whenSettled().then(() => setTimeout(() => router.push(target), 1000))
}

/** Starts everything that reads data about this phone, or sends data to the portal or a push provider. */
function startPhoneServices() {
  useVideoStore().actionNetworkType()
  push.onTap(openPushedPage)
  // After the requests of the first page.
  whenIdle(() => {
    watch(() => useUsersStore().getUserinfoId, registerForPush, { immediate: true })
    // Preload it, because it is needed when the connection is bad.
    import('./api/lost-responses').catch(() => {})
    // Ignore a failure, because the user has not asked for the check.
    checkVersion().catch(() => {})
  }, 1000)
}

/** Starts the app. The component bench of the tests adds its own pages. */
export async function startApp(more?: {
  routes: Record<string, PageRow>
  views: Record<string, () => Promise<Component>>
}) {
  if (!('ontouchstart' in window)) void import('./runtime/mouse').then(({ dragWithMouse }) => dragWithMouse())
  // The newest function that the app uses, since Chrome 110, tells whether the web view lacks some.
  if (!('toSorted' in Array.prototype)) await import('./old-web-view')
  await Promise.all([storage.ready(), system.ready()])
  watchEffect(() =>
    document.documentElement.classList.toggle('has-home-bar', MODELS_WITH_HOME_BAR.test(system.info.model)),
  )

  forbidZoom()

  const app = createApp(() => h(PageStack, () => h(StartScreen))).use(createPinia())
  app.config.errorHandler = reportUnhandled
  addEventListener('unhandledrejection', (event) => {
    event.preventDefault()
    reportUnhandled(event.reason)
  })
  connectSession()
  installRouter({ ...views, load: (path) => more?.views[path]?.() ?? views.load(path) }, more?.routes)
  app.mount('#app')

  const opened = resolveRoute(locationInBar())
  await openFirstPage()
  followInAddressBar()
  reloadFailedPictures()
  await nextTick()
  whenIdle(() => {
    import('./runtime/focus').then(({ serveKeyboard }) => serveKeyboard()).catch(() => {})
    import('./runtime/keep-place').then(({ keepPlaces }) => keepPlaces()).catch(() => {})
  }, 1000)
  shell.hideSplash()
  sweepStore(opened)

  shell.onBackKey(async () => (await goBack()) || shell.exit())
  void whenAgreed().then(startPhoneServices)
}
