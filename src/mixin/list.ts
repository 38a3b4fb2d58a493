import { onScopeDispose, watch } from 'vue'
import { getSetting } from '@/api'
import type { FilterDefinitionRecord } from '@/api/records/site'
import { isUnfilledBy, onPageScroll, onReachBottom, showToast, usePage, rawQuery, type Query } from '@/runtime'
import { useVideoStore } from '@/store'
import { withOperator } from '@/utils'
import { WISHES } from '@/utils/wishes'
import { listCore, type ListCore, type ListOptions } from './list-core'
import { isLoading } from './list-data'
import { shareFields, type ShareState } from './share'

export interface ListPage<Item> extends ListCore<Item>, ShareState {
  /** True while the page scrolls. */
  scrolling: boolean
  /** Shows no toast at the end, for a list that is a minor part of its page. */
  quietEnd?: boolean
  /** Converts the page's query to the filters of the first load. */
  getDefaultQuery(query: Query): Promise<void>
  /** Loads the next page, or shows a toast that there is none. Lists with their own scroller call it at its end. */
  reachBottom(): void
  /** Scrolls to the top and loads page 1 without filters. */
  toTopReflesh(): void
}

/** Loads the filters that the site defines for a list page. */
export async function filterDefinitions(routeName: string): Promise<FilterDefinitionRecord[]> {
  type Meta = Record<string, { items?: FilterDefinitionRecord[] }>
  return (await getSetting<Meta>({ key: routeName, type: 'meta' })).data?.[routeName]?.items ?? []
}

/** Stops the playing video if its card is no longer fully visible. */
export function stopHiddenVideo(scroller?: Element | null) {
  const videos = useVideoStore()
  if (!videos.getVideoplayId || !scroller) return
  const player = scroller
    .querySelector(`#${CSS.escape(`videoPlayer${videos.getVideoplayId}`)}`)
    ?.getBoundingClientRect()
  const view = scroller.getBoundingClientRect()
  if (player && (player.top < view.top || player.bottom > view.bottom)) videos.updateVideoplayId(0)
}

/** The state and methods of a list that grows while the user scrolls. The page's `own` fields override the mixin's. */
export function listMixin<Item>(own: ListOptions<ListPage<Item>>): ListPage<Item> {
  const host = usePage()
  const fields: ListOptions<ListPage<Item>> = {
    ...shareFields(),
    scrolling: false,

    async getDefaultQuery(query) {
      if (!Object.keys(query).length) return
      // If they cannot be loaded, the filter bar shows that, and applies the query's filters after a retry.
      const definitions = await filterDefinitions(host.route.name).catch(() => [])
      for (const [key, value] of Object.entries(rawQuery(query))) {
        const definition = definitions.findLast((each) => each.alias === key || each.key === key)
        if (!value) continue
        if (definition) state.filterParams[key] = withOperator(definition.symbol, value)
        // The filter bar does not contain these, and would drop them from `filterParams`.
        else if (key in WISHES) state.filterPreset = { ...state.filterPreset, [key]: value }
      }
    },

    reachBottom() {
      // A list that has just been emptied is at its end without the user having scrolled.
      if (state.loadingStatus === 'loadingDefault') return
      if (!['no', 'noDefault'].includes(state.loadingStatus)) void state.loadMore()
      else if (!state.quietEnd) showToast('没有更多数据了，可上拉查看其他数据', { yields: true })
    },

    toTopReflesh() {
      host.scrollTo(0)
      void state.reLoad()
    },

    ...own,
  }
  const state: ListPage<Item> = listCore(fields, start)

  async function start(query: Query) {
    await state.getDefaultQuery(query)
    await state.loadMore()
  }

  // While a panel is open, the page only scrolls to make room for it.
  onReachBottom(() => state.shown() && !host.backHandlers.length && state.reachBottom())

  // Nobody can scroll to the end of rows that do not fill the screen, so the next page loads by itself.
  const size = new ResizeObserver(([entry]) => {
    const { length } = state.list
    const hasMore = length && state.loadingStatus === 'loading' && !isLoading(state)
    if (hasMore && state.shown() && isUnfilledBy(length, entry!.target)) void state.loadMore()
  })
  watch(
    () => [state.list.length, state.loadingStatus, state.shown()],
    () => {
      // Observing the scroller anew measures it once the new rows are laid out.
      size.disconnect()
      const scroller = state.scroller()
      if (scroller) size.observe(scroller)
    },
    { flush: 'post' },
  )
  onScopeDispose(() => size.disconnect())

  let cancelCheck: (() => void) | undefined
  onPageScroll(() => {
    state.scrolling = true
    cancelCheck?.()
    cancelCheck = host.after(50, () => {
      state.scrolling = false
      stopHiddenVideo(host.scroller.value)
    })
  })

  return state
}
