import { shallowRef, watchEffect, type WatchSource, watch } from 'vue'
import { closePageOverlays, dismissOverlay, stopWaiting, whenSettled } from './overlays'
import { Page, usePage, type Viewer } from './page'
import { routeFinder, type Location, type PageRoute, type RouteRecord } from './route'

export interface Guards {
  /**
   * Decides: go ahead, cancel, or go elsewhere. `to` is missing for an unknown address, `from` for the first page.
   * `overtaken` aborts when a later navigation begins; the decision then counts for nothing.
   */
  before(to: PageRoute | undefined, from: PageRoute | undefined, overtaken: AbortSignal): Promise<boolean | Location>
  after(to: PageRoute): void
}

/** How the top page came there; `other` is the page that it took the screen from. */
export interface Move {
  direction: 'forward' | 'back'
  other: Page
}

export const HOME = '/'
/** In milliseconds. Whoever has been away from the app for so long finds what it shows read again. */
const LONG_AWAY = 60_000

/** The open pages, the shown one last. It is the truth; the browser's history only follows it. */
export const stack = shallowRef<readonly Page[]>([])
export const lastMove = shallowRef<Move>()

let viewer: Viewer
let findRoute: ReturnType<typeof routeFinder>
let guards: Guards
/** The navigation that is waiting for the guard. */
let pending: AbortController | undefined

export const currentPage = (): Page | undefined => stack.value.at(-1)
export const currentViewer = () => viewer

export function installRoutes(records: readonly RouteRecord[], appGuards: Guards) {
  guards = appGuards
  findRoute = routeFinder(records)
  watchEffect(() => (document.title = currentPage()?.state.title || 'Tenvara'))
  let leftAt = 0
  document.addEventListener('visibilitychange', () => {
    if (document.hidden) leftAt = Date.now()
    if (document.hidden || Date.now() - leftAt < LONG_AWAY) currentPage()?.emit(document.hidden ? 'hide' : 'show')
    else for (const page of stack.value) page.markStale()
  })
  addEventListener('online', refetchIfStale)
}

/** Refetches the visible page's data if a request had no response. */
export function refetchIfStale() {
  if (currentPage()?.isStale) currentPage()!.markStale()
}

/** The route that a location names, without going there. */
export const resolveRoute = (location: Location) => findRoute(location)

function setStack(pages: Page[], direction?: Move['direction']) {
  const other = currentPage()
  for (const page of stack.value) if (!pages.includes(page)) page.close()
  other?.setShown(false)
  closePageOverlays()
  stack.value = pages
  lastMove.value = other && direction && { direction, other }
  currentPage()!.setShown(true)
  for (const page of pages) page.viewer ??= viewer
}

/** Another user has seen it. */
export const isForeign = (page: Page) => page.viewer !== undefined && page.viewer !== viewer

/** Of what another user has seen, the pages that need a login go, and the others are made anew. */
const ownPages = () =>
  stack.value.flatMap((page) => {
    if (!isForeign(page)) return page
    if (page.route.meta.rules) return []
    return page.state.shown ? page : new Page({ ...page.route, given: {} })
  })

/**
 * Somebody else looks at the app now, and finds none of another user's pages. Whoever stands on a page that closes is led
 * to `door`. A user who `mayReturn` finds their pages again below it, and nobody else does.
 */
export function changeViewer(next: Viewer, door: Location, mayReturn = false) {
  if (viewer !== undefined) stopWaiting()
  viewer = next
  const shown = currentPage()
  if (!shown) return
  const entrance = resolveRoute(door)!
  const own = ownPages()
  const pages = mayReturn ? [...stack.value] : own
  if (!own.includes(shown) && pages.at(-1)?.route.name !== entrance.name) pages.push(new Page(entrance))
  if (pages.some((page, depth) => page !== stack.value[depth])) setStack(pages)
  else for (const page of pages) page.viewer ??= next
}

/** The route that the guard lets a location end at, following its redirects; nothing when it cancels. */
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

/** Hands the route that the guard lets through to `arrive`, and tells whether it did. Of two navigations the later wins. */
async function navigate(to: Location, arrive: (route: PageRoute, redirected: boolean) => void): Promise<boolean> {
  pending?.abort()
  const navigation = (pending = new AbortController())
  currentPage()?.setSettled(false)
  try {
    const passed = await passGuard(to, navigation.signal)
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

async function open(to: Location, below: () => readonly Page[], direction?: Move['direction']) {
  // Whoever has typed something on a page is asked before all close: for a tab, or a home that lies below.
  const closesAll = !direction || (isHome(resolveRoute(to)) && stack.value.some(({ route }) => isHome(route)))
  if (closesAll && (await stack.value.find((page) => page.hasUnsentInput())?.mayLeave()) === false) return false
  return navigate(to, (route, redirected) => {
    // Being sent to the page that is shown already (a second tap of a visitor) must not stack it twice.
    const shown = currentPage()?.route
    if (redirected && shown?.name === route.name && JSON.stringify(shown.query) === JSON.stringify(route.query)) return
    const pages = below()
    // One home is enough: whoever wants to go home goes back to it.
    const home = isHome(route) && pages.find((page) => isHome(page.route))
    if (home) setStack([isForeign(home) ? new Page(route) : home], 'back')
    else setStack([...pages, new Page(route)], direction)
  })
}

/** Every way to a page. Each passes the guard, and resolves with whether the navigation went ahead. */
export const router = {
  push: (to: Location) => open(to, () => stack.value, 'forward'),
  /** Closes the page that is shown, and any other that `goes` names, in favour of this one. */
  replace: (to: Location, goes: (route: PageRoute) => boolean = () => false) =>
    open(to, () => stack.value.slice(0, -1).filter(({ route }) => !goes(route)), 'forward'),
  /** Closes all pages and opens this one alone: how tab pages are reached. */
  replaceAll: (to: Location) => open(to, () => []),

  /** Goes back that many pages, at most to the first; from the only page, home. */
  back(steps = 1): Promise<boolean> {
    const pages = ownPages()
    if (pages.length < 2) return navigate(HOME, (route) => setStack([new Page(route)]))
    const below = pages.slice(0, Math.max(pages.length - steps, 1))
    const target = below.pop()!
    return navigate(target.route, (route, redirected) =>
      setStack([...below, redirected ? new Page(route) : target], 'back'),
    )
  },
}

/** Opens the first page of a run, with home below it. */
export async function launch(to: Location) {
  const home = resolveRoute(HOME)!
  const opened = await navigate(to, (route) =>
    setStack(route.name === home.name ? [new Page(route)] : [new Page(home), new Page(route)]),
  )
  if (!opened && !currentPage() && !pending) await router.replaceAll(HOME)
}

/** Closes that page and some below it, under the one that is shown, which stays. So does the first. */
export function closeUnder(page: Page, steps = 1) {
  const end = stack.value.indexOf(page) + 1
  const gone = stack.value.slice(Math.max(end - steps, 1), end)
  for (const each of gone) each.close()
  stack.value = stack.value.filter((each) => !gone.includes(each))
}

/** Closes what lies over the page, if anything does. */
export function closeTopmost(): boolean {
  if (dismissOverlay()) return true
  const taker = currentPage()?.backHandlers.at(-1)
  taker?.()
  return !!taker
}

/** How the user leaves a page, unless they stay for what they have typed there. */
export async function leavePage(steps = 1) {
  if (await currentPage()!.mayLeave()) await router.back(steps)
}

/** What the back key and the swipe from the edge do. False when there is nothing left to go back to. */
export async function goBack(): Promise<boolean> {
  if (closeTopmost()) return true
  if (stack.value.length === 1 && isHome(currentPage()!.route)) return false
  await leavePage()
  return true
}

/** While `active`, the back key runs `action` (closing a popup, say) instead of leaving the page. */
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
