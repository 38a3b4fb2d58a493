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

/**
 * Why a page refetches its data. 'stale': it may have changed on the server. 'posted': the user has changed something,
 * here or on the page that they come back from. 'added': they have created a record there, and will look for it.
 */
export type RefetchReason = 'stale' | 'posted' | 'added'

interface PageEvents {
  show: []
  hide: []
  pullDown: []
  refetch: [reason: RefetchReason]
  scroll: [scrollTop: number]
  reachBottom: []
  /** The page is on top, and no navigation is in progress. */
  settle: []
}

/**
 * The fixed places around a page's scrolling content. `header` and `footer` take room above and below it, `float`
 * covers it, and `layer` covers the whole page with its title bar. Buttons in the `corner` float side by side; the
 * content ends with room for them.
 */
export type Place = 'header' | 'footer' | 'corner' | 'float' | 'layer'

/** The id and account type of the user who sees a page; undefined for a visitor. */
export type Viewer = string | undefined

let pagesMade = 0

/** One entry of the page stack. The same route can be in the stack several times, each time as its own `Page`. */
export class Page {
  readonly key = ++pagesMade
  readonly state = shallowReactive({
    title: '',
    /** Set once the page has been shown. Until then it is not rendered, like the home page below a deep link. */
    opened: false,
    shown: false,
    refreshing: false,
    /** One of the app's tab pages: it has no back button. */
    isTab: false,
  })
  readonly scroller = ref<HTMLElement>()
  readonly places: Partial<Record<Place, HTMLElement>> = {}
  /** Handlers that intercept the back key, for example of open popups. The last one runs. */
  readonly backHandlers = shallowReactive<(() => void)[]>([])
  /** Query parameters for share links that override `query`, for a page that now shows something else. */
  shareQuery: Query = {}
  /** The page refetches its data when it is shown again: `backPage` has returned to it … */
  isReLoad = false
  /** … the user has created a record above it … */
  hasNewRecord = false
  /** … or its data may have changed on the server. */
  isStale = false
  closed = false
  /** Whether the page has unsent input or an open payment. It then stays open when the user's account type changes. */
  hasUnsentInput: () => unknown = () => false
  mayLeave: () => boolean | Promise<boolean> = () => true
  /** The user who has seen the page; undefined while only visitors have. */
  viewer?: Viewer

  private settled = false
  private lastTurn: Promise<unknown> = Promise.resolve()
  private readonly listeners = new Map<keyof PageEvents, Set<(...args: never) => void>>()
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

  get scrollTop(): number {
    return this.scroller.value?.scrollTop ?? 0
  }

  setTitle(title: string) {
    this.state.title = title
  }

  /** Jumps, without animation. */
  scrollTo(top: number) {
    this.scroller.value?.scrollTo({ top })
  }

  stopPullDownRefresh() {
    this.state.refreshing = false
  }

  /** Starts a timer that ends with the page. Returns a function that cancels it. */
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

  /**
   * Settles with `work`, or resolves after `patience` ms if it is still pending. Use it to hold back content that would
   * otherwise cause a layout shift.
   */
  withTimeout(work: Promise<unknown>, patience = 1000): Promise<unknown> {
    return new Promise<unknown>((resolve, reject) => {
      const cancel = this.after(patience, () => resolve(undefined))
      work.finally(cancel).then(resolve, reject)
    })
  }

  /** Resolves once the page is on top. Never resolves if the page closes first. */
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
   * Resolves when the page is visible and has no open popup. Popups that open by themselves wait for this, one by one.
   */
  whenUnobstructed(): Promise<void> {
    const isClear = () => this.state.shown && !this.backHandlers.length
    const turn = this.lastTurn.then(
      () => new Promise<void>((resolve) => watch(isClear, (clear) => clear && resolve(), { immediate: true })),
    )
    // By then, a popup that opens now has registered its back handler.
    this.lastTurn = turn.then(() => nextTick())
    return turn
  }

  on<Name extends keyof PageEvents>(name: Name, listener: (...args: PageEvents[Name]) => void): () => void {
    const listeners = this.listeners.get(name) ?? new Set()
    this.listeners.set(name, listeners.add(listener))
    return () => listeners.delete(listener)
  }

  emit<Name extends keyof PageEvents>(name: Name, ...args: PageEvents[Name]) {
    this.listeners.get(name)?.forEach((listener) => listener(...(args as never)))
  }

  setShown(shown: boolean) {
    if (this.state.shown === shown) return
    this.state.shown = shown
    this.state.opened = true
    if (shown) this.appear()
    else this.emit('hide')
  }

  private appear() {
    this.emit('show')
    const { isReLoad, isStale, hasNewRecord } = this
    // Without listeners the page's code has not loaded yet.
    if (!(isReLoad || isStale) || !this.listeners.get('refetch')?.size) return
    this.isReLoad = this.isStale = this.hasNewRecord = false
    this.emit('refetch', hasNewRecord ? 'added' : isReLoad ? 'posted' : 'stale')
  }

  /**
   * Marks the page's data as stale. A visible page refetches now and keeps its state; a hidden one when it is shown.
   */
  markStale() {
    this.isStale = true
    if (this.state.shown) this.appear()
  }

  setSettled(settled: boolean) {
    this.settled = settled
    if (settled) this.emit('settle')
  }

  /** The listener ends the pull-to-refresh. Without one the page's code has not loaded yet, and it ends at once. */
  pullDown() {
    if (this.listeners.get('pullDown')?.size) this.emit('pullDown')
    else this.stopPullDownRefresh()
    // Lists are loading by now. Everything else on the page refetches too.
    this.emit('refetch', 'stale')
  }

  close() {
    this.setShown(false)
    this.closed = true
    this.timers.forEach(clearTimeout)
    this.listeners.clear()
  }
}

// Vue's reactive objects do not unwrap or proxy a `Page`.
declare module '@vue/reactivity' {
  interface RefUnwrapBailTypes {
    page: Page
  }
}

export const pageKey: InjectionKey<Page> = Symbol('page')

/** Returns the page that contains this component. It keeps its own route while other pages are above it. */
export function usePage(): Page {
  const page = inject(pageKey)
  if (!page) throw new Error('usePage() works only on a page')
  return page
}

function hook<Name extends keyof PageEvents>(name: Name) {
  return (listener: (...args: PageEvents[Name]) => void) => onScopeDispose(usePage().on(name, listener))
}

export const onHide = hook('hide')
export const onPullDown = hook('pullDown')
/**
 * The page's data may be stale: after a POST, a login, a pull-down, a refusal, a lost connection or a long pause.
 * Lists, blocks and detail pages refetch by themselves, in place; use this hook for any other data.
 */
export const onRefetch = hook('refetch')
export const onPageScroll = hook('scroll')
export const onReachBottom = hook('reachBottom')

/** Runs when the page opens: after its setup, before it is rendered. */
export function onLoad(listener: (query: Query) => unknown) {
  const page = usePage()
  onBeforeMount(() => listener(page.query))
}

/** Runs when the page opens, when the user goes back to it, and when they return to the app. */
export function onShow(listener: () => void) {
  const page = usePage()
  onScopeDispose(page.on('show', listener))
  onMounted(() => page.state.shown && listener())
}

export { onUnmounted as onUnload } from 'vue'
