import {
  inject,
  markRaw,
  nextTick,
  onBeforeMount,
  onMounted,
  onScopeDispose,
  ref,
  shallowReactive,
  watch,
  type InjectionKey,
} from 'vue'
import type { Given, PageRoute, Query } from './route'

/** Why a page refetches its data. If there are several reasons, the last one of these counts. */
const REFETCH_REASONS = [
  /** The data may have changed on the server, for example because the phone was offline. */
  'stale',
  /** The user has changed something, on this page or on the page that they return from. */
  'posted',
  /** The user returns from a page on which they have created a record, and will look for the record here. */
  'added',
] as const
export type RefetchReason = (typeof REFETCH_REASONS)[number]

interface PageEvents {
  show: []
  hide: []
  pullDown: []
  refetch: [reason: RefetchReason]
  scroll: [scrollTop: number]
  reachBottom: []
  /** Fired when the page is on top of the page stack and no navigation is in progress. */
  settle: []
}

/** The areas of a page that do not scroll. */
export type Place =
  /** Above the scrolling content. */
  | 'header'
  /** Below the scrolling content. */
  | 'footer'
  /** The floating buttons at the bottom right. */
  | 'corner'
  /** Covers the scrolling content. */
  | 'float'
  /** Covers the whole page, even its title bar. */
  | 'layer'

/** The logged-in user: their id and account type, for example "12 agent". Undefined if nobody is logged in. */
export type Viewer = string | undefined

/** The paths of the tab bar's pages. Empty until the tab bar has appeared for the first time. */
export const tabPaths = new Set<string | undefined>()

let pagesMade = 0

/**
 * One entry of the page stack. The same route can be in the stack several times, each time with its own `Page` object.
 */
export class Page {
  readonly key = ++pagesMade
  readonly state = shallowReactive({
    title: '',
    /** Whether the page has ever been visible. Until then, it is not rendered. */
    opened: false,
    shown: false,
    refreshing: false,
    /** Whether the page shows the app's tab bar. The tab bar sets this to true when it appears on the page. */
    isTab: false,
    /** How often the user has returned to the page from another tab. */
    tabReturns: 0,
    /** The number of characters in the longest label of the page's `v-facts`, so that all their values are aligned. */
    labelLength: 4,
  })
  readonly scroller = ref<HTMLElement>()
  readonly places: Partial<Record<Place, HTMLElement>> = {}
  /** The back key calls the last of these functions instead of leaving the page, for example to close a popup. */
  readonly backHandlers = shallowReactive<(() => void)[]>([])
  /** Parameters that replace those of `query` in shared links, for example the id of the photo that is visible now. */
  shareQuery: Query = {}
  /** Why the page will refetch its data when it is shown. Undefined if the data is up to date. */
  refetchReason?: RefetchReason
  /** Whether the app was in the background so long that the page's tab must open anew. A pull-down resets this. */
  isOld?: boolean
  closed = false
  /** When the page was last hidden, as a value of `Date.now()`. */
  leftAt = 0
  /** Returns whether the page has unsent input or a payment in progress. */
  hasUnsentInput: () => unknown = () => false
  mayLeave: () => boolean | Promise<boolean> = () => true
  /** The first user who was logged in while the page was open, if any. The page may contain this user's data. */
  viewer?: Viewer

  private settled = false
  private popupQueue: Promise<unknown> = Promise.resolve()
  private readonly listeners = new Map<keyof PageEvents, Set<(...args: never) => unknown>>()
  private readonly timers = new Set<ReturnType<typeof setTimeout>>()

  constructor(readonly route: PageRoute) {
    this.state.title = route.given.title || route.style.navigationBarTitleText
    markRaw(this)
  }

  get query(): Readonly<Query> {
    return this.route.query
  }

  get given(): Given {
    return this.route.given
  }

  /** Whether the user has changed something on a page above this one. The page then refetches its data. */
  get isReLoad(): boolean {
    return this.refetchReason === 'posted' || this.refetchReason === 'added'
  }

  get scrollTop(): number {
    return this.scroller.value?.scrollTop ?? 0
  }

  setTitle(title: string) {
    this.state.title = title
  }

  /** Scrolls to a position without an animation. */
  scrollTo(top: number) {
    this.scroller.value?.scrollTo({ top })
  }

  /** Starts a timer that is cancelled when the page closes. Returns a function that cancels it earlier. */
  after(delay: number, action: () => void): () => void {
    if (this.closed) return () => {}
    const timer = setTimeout(() => {
      this.timers.delete(timer)
      action()
    }, delay)
    this.timers.add(timer)
    return () => {
      clearTimeout(timer)
      this.timers.delete(timer)
    }
  }

  /** Resolves or rejects like `work`, but resolves to undefined after `patience` milliseconds. */
  withTimeout(work: Promise<unknown>, patience = 1000): Promise<unknown> {
    return new Promise<unknown>((resolve, reject) => {
      const cancel = this.after(patience, () => resolve(undefined))
      work.finally(cancel).then(resolve, reject)
    })
  }

  /**
   * Resolves when the page is on top of the page stack and no navigation is in progress. Never resolves if the page
   * closes first.
   */
  whenShown(): Promise<void> {
    if (this.settled) return Promise.resolve()
    return new Promise((resolve) => {
      const off = this.on('settle', () => {
        off()
        resolve()
      })
    })
  }

  /**
   * Resolves when the page is visible and has no open popup. Await this before you open an advert, for example. If
   * several callers wait, their popups open one after the other.
   */
  whenUnobstructed(): Promise<void> {
    const isClear = () => this.state.shown && !this.backHandlers.length
    const whenClear = () =>
      new Promise<void>((resolve) => watch(isClear, (clear) => clear && resolve(), { immediate: true }))
    const turn = this.popupQueue.then(whenClear)
    // The next caller in the queue has to wait until this caller has opened its popup, which takes one tick.
    this.popupQueue = turn.then(() => nextTick())
    return turn
  }

  on<Name extends keyof PageEvents>(name: Name, listener: (...args: PageEvents[Name]) => unknown): () => void {
    const listeners = this.listeners.get(name) ?? new Set()
    this.listeners.set(name, listeners.add(listener))
    return () => listeners.delete(listener)
  }

  /** Calls the listeners of an event. Returns their results. */
  emit<Name extends keyof PageEvents>(name: Name, ...args: PageEvents[Name]): unknown[] {
    return [...(this.listeners.get(name) ?? [])].map((listener) => listener(...(args as never)))
  }

  setShown(shown: boolean) {
    if (this.state.shown === shown) return
    this.state.shown = shown
    this.state.opened = true
    if (shown) return this.resume()
    this.settled = false
    this.leftAt = Date.now()
    this.emit('hide')
  }

  /** Tells the page that the user sees it, and refetches its data if necessary. */
  resume() {
    this.emit('show')
    const { refetchReason: reason } = this
    const hasLoadedCode = !!this.listeners.get('refetch')?.size
    if (!reason || !hasLoadedCode) return
    this.refetchReason = undefined
    this.emit('refetch', reason)
  }

  /** Makes the page refetch its data the next time that it is shown, or that the device is online again. */
  refetchWhenShown(reason: RefetchReason = 'stale') {
    this.refetchReason = REFETCH_REASONS.findLast((each) => each === reason || each === this.refetchReason)
  }

  /** Marks the page's data as stale. A visible page refetches its data now, a hidden page when it is shown again. */
  markStale() {
    this.refetchWhenShown()
    if (this.state.shown) this.resume()
  }

  setSettled(settled: boolean) {
    this.settled = settled
    if (settled) this.emit('settle')
  }

  /** Refreshes the page. The spinner stays until the promises that the listeners for 'pullDown' return have settled. */
  async pullDown() {
    this.isOld = false
    const refreshed = this.emit('pullDown')
    // Most parts of a page do not listen for 'pullDown', but only for 'refetch'.
    this.emit('refetch', 'stale')
    await Promise.allSettled(refreshed)
    this.state.refreshing = false
  }

  close() {
    this.setShown(false)
    this.closed = true
    this.timers.forEach(clearTimeout)
    this.listeners.clear()
  }
}

// Vue does not unwrap a page's refs, such as `scroller`, because pages are `markRaw`. Tell TypeScript about this.
declare module '@vue/reactivity' {
  interface RefUnwrapBailTypes {
    page: Page
  }
}

export const pageKey: InjectionKey<Page> = Symbol('page')

/** Returns the page that contains the calling component. This page may be covered by other pages. */
export function usePage(): Page {
  const page = inject(pageKey)
  if (!page) throw new Error('usePage() works only on a page')
  return page
}

function hook<Name extends keyof PageEvents>(name: Name) {
  return (listener: (...args: PageEvents[Name]) => unknown) => onScopeDispose(usePage().on(name, listener))
}

export const onHide = hook('hide')
export const onPullDown = hook('pullDown')
/** Runs the listener when the page's data may be stale. Not needed with `listMixin`, `detailMixin` or `blockMixin`. */
export const onRefetch = hook('refetch')
export const onPageScroll = hook('scroll')
export const onReachBottom = hook('reachBottom')

/** Runs the listener with the page's query when the page opens, before the calling component is rendered. */
export function onLoad(listener: (query: Query) => unknown) {
  const page = usePage()
  onBeforeMount(() => listener(page.query))
}

/** Runs the listener when the page opens, when the user goes back to the page, and when the user returns to the app. */
export function onShow(listener: () => void) {
  const page = usePage()
  onScopeDispose(page.on('show', listener))
  onMounted(() => page.state.shown && listener())
}

export { onUnmounted as onUnload } from 'vue'
