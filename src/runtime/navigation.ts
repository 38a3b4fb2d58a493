import { shallowRef, watchEffect, type WatchSource, watch } from 'vue'
import { isConsentDue } from '@/platform/consent'
import { closePageOverlays, dismissOverlay, stopWaiting, whenSettled } from './overlays'
import { Page, usePage, type Viewer } from './page'
import { addressOf, routeFinder, type Location, type PageRoute, type RouteRecord } from './route'

export interface Guards {
  /** Decides whether a page may open. Resolves to another location to redirect the user there. */
  before(
    /** Undefined for an unknown URL. */
    to: PageRoute | undefined,
    /** Undefined when the app starts. */
    from: PageRoute | undefined,
    /** Aborted if a later navigation begins. */
    overtaken: AbortSignal,
  ): Promise<boolean | Location>
  after(to: PageRoute): void
}

/** A transition from one page to another. `other` is the page that was visible before. */
export interface Move {
  direction: 'forward' | 'back'
  other: Page
}

export const HOME = '/'
/** If the app was in the background for at least this long, the data of all open pages is stale. In milliseconds. */
const LONG_AWAY = 60_000
/** How long a tab keeps its page after the user has left it, or the app. Then it opens a new page. In milliseconds. */
const TAB_LIFETIME = 30 * 60_000

/** The open pages. The last one is visible. The browser's history is updated to match this stack. */
export const stack = shallowRef<readonly Page[]>([])
/** Pages of the tab bar that are not in the stack. They stay rendered, so that the user finds them as they were left. */
const hiddenTabs = shallowRef<readonly Page[]>([])
export const lastMove = shallowRef<Move>()

let viewer: Viewer
let findRoute: ReturnType<typeof routeFinder>
let guards: Guards
/** The navigation in progress, if any. A later navigation aborts it. */
let pending: AbortController | undefined

export const currentPage = (): Page | undefined => stack.value.at(-1)
export const openPages = () => [...hiddenTabs.value, ...stack.value]
export const currentViewer = () => viewer

export function installRoutes(records: readonly RouteRecord[], appGuards: Guards) {
  guards = appGuards
  findRoute = routeFinder(records)
  watchEffect(() => (document.title = currentPage()?.state.title || 'Tenvara'))
  let leftAt = 0
  document.addEventListener('visibilitychange', () => {
    if (document.hidden) leftAt = Date.now()
    const timeAway = Date.now() - leftAt
    if (document.hidden || timeAway < LONG_AWAY) return currentPage()?.emit(document.hidden ? 'hide' : 'show')
    for (const page of stack.value) {
      page.isOld ||= timeAway >= TAB_LIFETIME
      page.markStale()
    }
  })
  addEventListener('online', refetchIfStale)
}

/** Refetches the visible page's data if it is stale, for example because the device was offline. */
export function refetchIfStale() {
  const page = currentPage()
  if (page?.refetchReason) page.resume()
}

/** Returns the route of a location without opening its page. */
export const resolveRoute = (location: Location) => findRoute(location)

function setStack(pages: Page[], direction?: Move['direction'], tabs = hiddenTabs.value) {
  const other = currentPage()
  for (const page of openPages()) if (!pages.includes(page) && !tabs.includes(page)) page.close()
  hiddenTabs.value = tabs.filter((page) => !pages.includes(page))
  other?.setShown(false)
  closePageOverlays()
  stack.value = pages
  lastMove.value = other && direction && { direction, other }
  currentPage()!.setShown(true)
  // After a navigation, `navigate` does this.
  if (!pending) currentPage()!.setSettled(true)
  for (const page of pages) page.viewer ??= viewer
}

/** Whether the page was open while another user was logged in. The page may then still show that user's data. */
export const isForeign = (page: Page) => page.viewer !== undefined && page.viewer !== viewer

/** Whether a page may come back as the user has left it. A page with a query, such as search results, is not the tab. */
function mayReturn(page: Page) {
  const isTab = page.state.isTab && !Object.keys(page.query).length
  const isRecent = page.state.shown || Date.now() - page.leftAt < TAB_LIFETIME
  return isTab && isRecent && !page.isOld && !isForeign(page)
}

/** Returns those of the `pages` that may come back, by their path. If a tab has two pages, returns the upper one. */
const returningTabs = (pages: readonly Page[]) =>
  new Map(pages.filter(mayReturn).map((page) => [page.route.path, page]))

/** Shows the page of a tab as the user has left it, or else a new page. Hides the other tabs, and closes the rest. */
function changeTab(route: PageRoute) {
  const tabs = returningTabs(openPages())
  const page = tabs.get(addressOf(route.path, route.query))
  if (page) {
    page.state.tabReturns++
    page.refetchWhenShown()
  }
  setStack([page ?? new Page(route)], undefined, [...tabs.values()])
}

/** Returns the page stack for the current user. Removes or reloads the pages of a previous user. */
const ownPages = () =>
  stack.value.flatMap((page) => {
    if (!isForeign(page)) return page
    const needsLogin = page.route.meta.rules
    if (needsLogin) return []
    // Do not reload the visible page, because the user would lose their scroll position.
    return page.state.shown ? page : new Page({ ...page.route, given: {} })
  })

/** Returns the pages that stay open when the user goes back by `steps` pages. If there are none, the home page opens. */
function pagesAfterBack(steps: number): Page[] {
  const pages = stack.value.slice(0, -steps)
  const target = pages.at(-1)
  // After the end of a session, going back from one login page to another keeps the previous user's pages below, because
  // the same user may log in again.
  if (target && !isForeign(target)) return pages
  const own = ownPages()
  return own.length < 2 ? [] : own.slice(0, Math.max(own.length - steps, 1))
}

/** Closes the pages that only the previous user may see. If the visible page is one of them, opens `fallback`. */
export function changeViewer(next: Viewer, fallback: Location, hasExpired = false) {
  if (viewer !== undefined) stopWaiting()
  viewer = next
  for (const page of hiddenTabs.value) page.close()
  hiddenTabs.value = []
  const shown = currentPage()
  if (!shown) return
  const fallbackRoute = resolveRoute(fallback)!
  const own = ownPages()
  const mustLeave = !own.includes(shown)
  // If the session has expired, do not close any pages yet, because the same user may log in again.
  const pages = hasExpired ? [...stack.value] : own
  if (mustLeave && pages.at(-1)?.route.name !== fallbackRoute.name) pages.push(new Page(fallbackRoute))
  if (pages.some((page, depth) => page !== stack.value[depth])) setStack(pages)
  else for (const page of pages) page.viewer ??= next
}

/** Asks the route guard whether a page may open, and follows its redirects. Resolves to undefined if it refuses. */
async function passGuard(
  to: Location,
  overtaken: AbortSignal,
  redirected = false,
): Promise<{ route: PageRoute; redirected: boolean } | undefined> {
  const route = resolveRoute(to)
  const decision = await guards.before(route, currentPage()?.route, overtaken)
  if (!decision || overtaken.aborted) return undefined
  return decision === true ? route && { route, redirected } : passGuard(decision, overtaken, true)
}

/**
 * Calls `arrive` to update the page stack, if the route guard allows it, and not before `ready` has resolved. Resolves to
 * false if the guard refuses, or if a later navigation has begun.
 */
async function navigate(
  to: Location,
  arrive: (route: PageRoute, redirected: boolean) => void,
  ready?: Promise<unknown>,
): Promise<boolean> {
  pending?.abort()
  const navigation = (pending = new AbortController())
  currentPage()?.setSettled(false)
  try {
    const passed = await passGuard(to, navigation.signal)
    if (passed) await ready
    await whenSettled()
    if (!passed || navigation.signal.aborted) return false
    arrive(passed.route, passed.redirected)
    guards.after(passed.route)
    return true
  } finally {
    if (pending === navigation) {
      pending = undefined
      currentPage()?.setSettled(true)
    }
  }
}

const isHome = (route?: PageRoute) => route?.aliasPath === HOME
const includesHome = (pages: readonly Page[]) => pages.some(({ route }) => isHome(route))

async function open(
  to: Location,
  below: () => readonly Page[],
  direction?: Move['direction'],
  ready?: Promise<unknown>,
) {
  const isTabChange = !direction
  const isBackToHome = isHome(resolveRoute(to)) && includesHome(openPages())
  const closesOthers = isTabChange || isBackToHome
  if (closesOthers && (await stack.value.find((page) => page.hasUnsentInput())?.mayLeave()) === false) return false
  const arrive = (route: PageRoute, redirected: boolean) => {
    // If a redirect leads back to the visible page, do not open this page a second time.
    const shown = currentPage()?.route
    if (redirected && shown && addressOf(shown.path, shown.query) === addressOf(route.path, route.query)) return
    if (isTabChange || (isHome(route) && includesHome(hiddenTabs.value))) return changeTab(route)
    const pages = below()
    const existingHome = isHome(route) && pages.find((page) => isHome(page.route))
    if (existingHome) return setStack([isForeign(existingHome) ? new Page(route) : existingHome], 'back')
    // If the new page replaces a tab, such as the results of a search, only hide the tab.
    const tabs = returningTabs([...hiddenTabs.value, ...stack.value.slice(-1)])
    setStack([...pages, new Page(route)], direction, [...tabs.values()])
  }
  return navigate(to, arrive, ready)
}

/**
 * Opens and closes pages. Each method asks the route guard first, and resolves to whether the navigation took place.
 */
export const router = {
  push: (to: Location) => open(to, () => stack.value, 'forward'),
  /** Opens a page in place of the visible one. Also closes each page below for which `alsoCloses` returns true. */
  replace: (to: Location, alsoCloses: (route: PageRoute) => boolean = () => false) =>
    open(to, () => stack.value.slice(0, -1).filter(({ route }) => !alsoCloses(route)), 'forward'),
  /**
   * Opens a page in place of all open pages, but not before `ready` has resolved. A page of the tab bar is shown again as
   * the user has left it.
   */
  replaceAll: (to: Location, ready?: Promise<unknown>) => open(to, () => [], undefined, ready),

  /**
   * Goes back by `steps` pages, but not beyond the first one. If only one page is open, opens the home page instead.
   */
  back(steps = 1): Promise<boolean> {
    const below = pagesAfterBack(steps)
    const target = below.pop()
    if (!target) return navigate(HOME, changeTab)
    return navigate(target.route, (route, redirected) =>
      setStack([...below, redirected ? new Page(route) : target], 'back'),
    )
  },
}

/** Opens the first page after the start or the guide, and the home page below it, so that the user can go back. */
export async function launch(to: Location) {
  const home = resolveRoute(HOME)!
  const before = currentPage()
  const opened = await navigate(to, (route) =>
    setStack(route.name === home.name ? [new Page(route)] : [new Page(home), new Page(route)], 'forward'),
  )
  if (!opened && currentPage() === before && !pending) await router.replaceAll(HOME)
}

/** Closes `steps` covered pages: `page` and those directly below it. Never closes the first page of the stack. */
export function closeUnder(page: Page, steps = 1) {
  const end = stack.value.indexOf(page) + 1
  const gone = stack.value.slice(Math.max(end - steps, 1), end)
  for (const each of gone) each.close()
  stack.value = stack.value.filter((each) => !gone.includes(each))
}

/** Closes the topmost overlay or popup. Returns false if none was open. */
export function closeTopmost(): boolean {
  if (dismissOverlay()) return true
  const taker = currentPage()?.backHandlers.at(-1)
  taker?.()
  return !!taker
}

/** Goes back by `steps` pages. If one of the pages that this closes has unsent input, asks the user first. */
export async function leavePage(steps = 1) {
  const remaining = pagesAfterBack(steps)
  // After the end of a session, the form that the user was filling in is below the login page.
  const withInput = stack.value.find((page) => !remaining.includes(page) && page.hasUnsentInput())
  if (await (withInput ?? currentPage()!).mayLeave()) await router.back(steps)
}

/**
 * Handles the back key and the swipe from the left edge. Resolves to false if the back key may close the app: on the
 * home page, and while the first page asks for the consent to the privacy terms.
 */
export async function goBack(): Promise<boolean> {
  if (closeTopmost()) return true
  if (stack.value.length === 1 && (isHome(currentPage()!.route) || isConsentDue())) return false
  await leavePage()
  return true
}

/**
 * While `active` is true, the back key runs `action` instead of leaving the page. Used to close popups, for example.
 */
export function onBackKey(active: WatchSource<boolean>, action: () => void) {
  const { backHandlers } = usePage()
  watch(
    active,
    (isActive, _was, onCleanup) => {
      if (!isActive) return
      const taker = () => action()
      backHandlers.push(taker)
      onCleanup(() => backHandlers.splice(backHandlers.indexOf(taker), 1))
    },
    { immediate: true },
  )
}
