import { shallowRef, watchEffect, type WatchSource, watch } from 'vue'
import { closePageOverlays, dismissOverlay, stopWaiting, whenSettled } from './overlays'
import { Page, usePage, type Viewer } from './page'
import { routeFinder, type Location, type PageRoute, type RouteRecord } from './route'

export interface Guards {
  /**
   * Allows the navigation (true), cancels it (false), or redirects it. `to` is missing for an unknown address, `from`
   * for the first page. `overtaken` aborts when a later navigation begins, which makes the decision irrelevant.
   */
  before(to: PageRoute | undefined, from: PageRoute | undefined, overtaken: AbortSignal): Promise<boolean | Location>
  after(to: PageRoute): void
}

/** The last transition; `other` is the page that was visible before. */
export interface Move {
  direction: 'forward' | 'back'
  other: Page
}

export const HOME = '/'
/** After this time in the background, in milliseconds, the data of all pages is stale. */
const LONG_AWAY = 60_000

/** The open pages, the visible one last. The browser's history follows this stack, not the other way round. */
export const stack = shallowRef<readonly Page[]>([])
export const lastMove = shallowRef<Move>()

let viewer: Viewer
let findRoute: ReturnType<typeof routeFinder>
let guards: Guards
/** The navigation that waits for the guard. */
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

/** Returns the route of a location without opening it. */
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

/** Whether another user has seen the page. */
export const isForeign = (page: Page) => page.viewer !== undefined && page.viewer !== viewer

/**
 * The stack without the previous user's data: pages that need a login are dropped, public ones below the top recreated.
 */
const ownPages = () =>
  stack.value.flatMap((page) => {
    if (!isForeign(page)) return page
    if (page.route.meta.rules) return []
    return page.state.shown ? page : new Page({ ...page.route, given: {} })
  })

/**
 * Switches the page stack to another user. Pages that the previous user has seen are closed, or recreated if they are
 * public. If the visible page is closed, `door` opens instead. With `mayReturn` (the session has expired) the old pages
 * stay below `door`, and only the same user can go back to them.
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

/** Follows the guard's redirects. Resolves to the final route, or to undefined if the guard cancels. */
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
 * Asks the guard, then passes its route to `arrive`. Resolves to false if it was cancelled or a later navigation began.
 */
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
  // A tab page, or home below this page, closes all pages above it. Ask first if one of them has unsent input.
  const closesAll = !direction || (isHome(resolveRoute(to)) && stack.value.some(({ route }) => isHome(route)))
  if (closesAll && (await stack.value.find((page) => page.hasUnsentInput())?.mayLeave()) === false) return false
  return navigate(to, (route, redirected) => {
    // A second tap of a visitor redirects to the login again: do not open it twice.
    const shown = currentPage()?.route
    if (redirected && shown?.name === route.name && JSON.stringify(shown.query) === JSON.stringify(route.query)) return
    const pages = below()
    // Go back to the open home page instead of opening a second one.
    const home = isHome(route) && pages.find((page) => isHome(page.route))
    if (home) setStack([isForeign(home) ? new Page(route) : home], 'back')
    else setStack([...pages, new Page(route)], direction)
  })
}

/** Opens and closes pages. Each method asks the guard and resolves to whether the navigation took place. */
export const router = {
  push: (to: Location) => open(to, () => stack.value, 'forward'),
  /** Opens a page in place of the visible one. Also closes the pages below for which `goes` returns true. */
  replace: (to: Location, goes: (route: PageRoute) => boolean = () => false) =>
    open(to, () => stack.value.slice(0, -1).filter(({ route }) => !goes(route)), 'forward'),
  /** Closes all pages and opens this one, as tab pages do. */
  replaceAll: (to: Location) => open(to, () => []),

  /** Goes back `steps` pages, at most to the first one. From the only page it opens home. */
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

/** Opens the first page after the app's start, with home below it. */
export async function launch(to: Location) {
  const home = resolveRoute(HOME)!
  const opened = await navigate(to, (route) =>
    setStack(route.name === home.name ? [new Page(route)] : [new Page(home), new Page(route)]),
  )
  if (!opened && !currentPage() && !pending) await router.replaceAll(HOME)
}

/**
 * Closes `page` and the `steps - 1` pages below it, while another page is visible above them. Never closes the first
 * page.
 */
export function closeUnder(page: Page, steps = 1) {
  const end = stack.value.indexOf(page) + 1
  const gone = stack.value.slice(Math.max(end - steps, 1), end)
  for (const each of gone) each.close()
  stack.value = stack.value.filter((each) => !gone.includes(each))
}

/** Closes the topmost overlay or popup. Returns whether there was one. */
export function closeTopmost(): boolean {
  if (dismissOverlay()) return true
  const taker = currentPage()?.backHandlers.at(-1)
  taker?.()
  return !!taker
}

/** Goes back, unless the page has unsent input and the user decides to stay. */
export async function leavePage(steps = 1) {
  if (await currentPage()!.mayLeave()) await router.back(steps)
}

/** Handles the back key and the swipe from the left edge. Resolves to false on home, where the app may close. */
export async function goBack(): Promise<boolean> {
  if (closeTopmost()) return true
  if (stack.value.length === 1 && isHome(currentPage()!.route)) return false
  await leavePage()
  return true
}

/** While `active` is true, the back key runs `action` instead of leaving the page, for example to close a popup. */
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
