import './styles/tokens.css'
import './styles/base.css'
import { createPinia } from 'pinia'
import { createApp, h, nextTick, watch, watchEffect, type Component } from 'vue'
import { api, ApiError } from './api'
import { isConsentDue } from './platform/consent'
import { push } from './platform/push'
import { shell } from './platform/shell'
import { storage } from './platform/storage'
import { system } from './platform/system'
import { installRouter } from './router'
import type { PageRow } from './router/page'
import { patiently, resolveRoute, router, untilReleased, whenIdle } from './runtime'
import { followInAddressBar, locationInBar, ownerInBar } from './runtime/address-bar'
import { goBack, launch } from './runtime/navigation'
import PageStack from './runtime/page-stack.vue'
import { setting } from './setting'
import { useUsersStore, useVideoStore } from './store'
import { connectSession } from './store/session'
import { sweepStore } from './store/stored'
import { locationOf } from './utils'
import { checkVersion } from './utils/version'
import { views } from './views'
import StartScreen from './views/components/start-screen.vue'

/** The models that have a home bar, whatever safe area they report. */
const MODELS_WITH_HOME_BAR = /iPhone ?(X|11|12)/

/**
 * An iPhone zooms in at a field with small text, and the app's web view lets nobody zoom out again. Other systems do
 * not, and would take the limit as a ban on pinching.
 */
function forbidZoom() {
  if (system.isIOS()) document.querySelector<HTMLMetaElement>('meta[name=viewport]')!.content += ', maximum-scale=1'
}

/**
 * A run begins at the address it was opened at. The guide stands in for the very first home page, and for every page
 * until its notice is agreed to; nothing lies below it.
 */
async function openFirstPage() {
  if (ownerInBar() && !isConsentDue()) await patiently(useUsersStore().actionSilentLogin(), true)
  const opened = locationInBar()
  const isFirstRun = setting.guideNumber && storage.get('introduction') !== 'true'
  if (!isConsentDue() && !(isFirstRun && resolveRoute(opened)?.name === 'indexIndex')) return launch(opened)
  storage.set('introduction', 'true')
  await router.replaceAll({ name: 'guideGuide' })
}

/** Each user anew, so that nobody gets the notices of the one before. */
async function registerForPush() {
  const client_id = await push.clientId().catch(() => undefined)
  if (client_id) api.postAppUser({ client_id, os: system.info.platform }).catch(() => {})
}

function openPushedPage({ url = '', id = '' }: { url?: string; id?: string | number }) {
  const target = locationOf(url + (id ?? ''))
  if (target) void untilReleased().then(() => setTimeout(() => router.push(target), 1000))
}

/** What tells the portal, or a push provider, of this phone. */
function reportPhone() {
  push.onTap(openPushedPage)
  // The first page's own questions go first.
  whenIdle(() => {
    watch(() => useUsersStore().getUserinfoId, registerForPush, { immediate: true })
    // What tells whether a post was done is needed when the line is bad.
    import('./api/trace').catch(() => {})
    // Nobody has asked for it, so nobody need hear that it failed.
    checkVersion().catch(() => {})
  }, 1000)
}

/** Starts the app. The tests' component bench adds pages of its own. */
export async function startApp(more?: {
  routes: Record<string, PageRow>
  views: Record<string, () => Promise<Component>>
}) {
  if (!('ontouchstart' in window)) void import('./runtime/mouse').then(({ dragWithMouse }) => dragWithMouse())
  await Promise.all([storage.ready(), system.ready()])
  watchEffect(() =>
    document.documentElement.classList.toggle('has-home-bar', MODELS_WITH_HOME_BAR.test(system.info.model)),
  )

  forbidZoom()

  const app = createApp(() => h(PageStack, () => h(StartScreen))).use(createPinia())
  // What nobody caught reaches the console, but for a failed request that the user knows of.
  const isTold = (reason: unknown) => reason instanceof ApiError && reason.told
  app.config.errorHandler = (error) => isTold(error) || reportError(error)
  addEventListener('unhandledrejection', (event) => isTold(event.reason) && event.preventDefault())
  connectSession()
  installRouter({ ...views, load: (path) => more?.views[path]?.() ?? views.load(path) }, more?.routes)
  app.mount('#app')

  await openFirstPage()
  followInAddressBar()
  await nextTick()
  whenIdle(() => import('./runtime/focus').then(({ serveKeyboard }) => serveKeyboard()).catch(() => {}), 1000)
  shell.hideSplash()
  sweepStore()

  shell.onBackKey(async () => (await goBack()) || shell.exit())
  useVideoStore().actionNetworkType()
  watch(isConsentDue, (isDue) => isDue || reportPhone(), { immediate: true })
}
