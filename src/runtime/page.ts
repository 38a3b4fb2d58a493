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
  /** The page is on top and no navigation is under way. */
  settle: []
}

/**
 * The fixed places of a page's frame, around what scrolls: `header` and `footer` take room above and below it, `float`
 * lies over it, `layer` over the whole page with its title bar. What stands in the `corner` lies over it too, side by
 * side with others, but has room of its own at the page's end.
 */
export type Place = 'header' | 'footer' | 'corner' | 'float' | 'layer'

/** A user, and as what; nothing for a visitor. */
export type Viewer = string | undefined

let pagesMade = 0

/** One entry of the page stack. The same route can stand in the stack many times, each with a page of its own. */
export class Page {
  readonly key = ++pagesMade
  readonly state = shallowReactive({
    title: '',
    /** A page that was put below an opened address is not drawn until somebody goes back to it. */
    opened: false,
    shown: false,
    refreshing: false,
    /** One of the app's tabs, which has nowhere to go back to. */
    isTab: false,
  })
  readonly scroller = ref<HTMLElement>()
  readonly places: Partial<Record<Place, HTMLElement>> = {}
  /** Whoever stands here takes the back key from the page; the last one first. */
  readonly backHandlers = shallowReactive<(() => void)[]>([])
  /** What the page shows by now, where its query says otherwise. Links to it are shared with this. */
  shareQuery: Query = {}
  /** The page refetches its data when it is shown again: `backPage` has returned to it … */
  isReLoad = false
  /** … the user has created a record above it … */
  hasNewRecord = false
  /** … or its data may have changed on the server. */
  isStale = false
  closed = false
  /** Whether it holds what the user has typed, or pays for. It then stays when they become another kind of user. */
  hasUnsentInput: () => unknown = () => false
  mayLeave: () => boolean | Promise<boolean> = () => true
  /** Who has seen it; nothing while only visitors have. */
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

  /** A timer that is gone when the page is gone. Gives the function that cancels it. */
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

  /** Waits for the work, but no longer than that: so long may a page hold back what it would push about. */
  withTimeout(work: Promise<unknown>, patience = 1000): Promise<unknown> {
    return new Promise<unknown>((resolve, reject) => {
      const cancel = this.after(patience, () => resolve(undefined))
      work.finally(cancel).then(resolve, reject)
    })
  }

  /** Resolves once the user is (back) on this page; never, when it closes first. */
  whenShown(): Promise<void> {
    if (this.settled) return Promise.resolve()
    return new Promise((resolve) => {
      const off = this.on('settle', () => {
        off()
        resolve()
      })
    })
  }

  /** Resolves when the user sees the page with nothing over it. Popups that open by themselves wait for it, in turn. */
  whenUnobstructed(): Promise<void> {
    const isClear = () => this.state.shown && !this.backHandlers.length
    const turn = this.lastTurn.then(
      () => new Promise<void>((resolve) => watch(isClear, (clear) => clear && resolve(), { immediate: true })),
    )
    // Whatever opens now has taken the back key by then.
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

  /** Marks the page's data as stale. A visible page refetches now and keeps its state; a hidden one when it is shown. */
  markStale() {
    this.isStale = true
    if (this.state.shown) this.appear()
  }

  setSettled(settled: boolean) {
    this.settled = settled
    if (settled) this.emit('settle')
  }

  /** Whoever hears the pull-down ends it; with nobody there (the page's code has not come) it ends at once. */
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

// A reactive record holds a page as it is.
declare module '@vue/reactivity' {
  interface RefUnwrapBailTypes {
    page: Page
  }
}

export const pageKey: InjectionKey<Page> = Symbol('page')

/** The page that this component stands on. It keeps its own route while other pages lie above it. */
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
 * The page's data may be stale: after a POST, a login, a pull-down, a refusal, a lost connection or a long pause. Lists,
 * blocks and detail pages refetch by themselves, in place; use this hook for any other data.
 */
export const onRefetch = hook('refetch')
export const onPageScroll = hook('scroll')
export const onReachBottom = hook('reachBottom')

/** The page opens: after its script has run, before it is drawn. */
export function onLoad(listener: (query: Query) => unknown) {
  const page = usePage()
  onBeforeMount(() => listener(page.query))
}

/** The page comes to the top: when it opens, at every return to it, and when the user comes back to the app. */
export function onShow(listener: () => void) {
  const page = usePage()
  onScopeDispose(page.on('show', listener))
  onMounted(() => page.state.shown && listener())
}

export { onUnmounted as onUnload } from 'vue'
