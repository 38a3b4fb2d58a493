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
  /** True while the user scrolls the page. */
  scrolling: boolean
  /** Shows no toast at the end of the list. Set this for a list that is only a minor part of its page. */
  quietEnd?: boolean
  /** Gets the list's initial filters from the page's query, and applies them. */
  getDefaultQuery(query: Query): Promise<void>
  /**
   * Loads more rows. Called automatically when the user scrolls to the end of the page. If the list scrolls inside
   * another element, call this yourself when the user reaches the end of that element.
   */
  reachBottom(): void
  /** Scrolls to the top and reloads the list without filters. */
  toTopReflesh(): void
}

/** Loads the definitions of the filters that the site offers on a list page. */
export async function filterDefinitions(routeName: string): Promise<FilterDefinitionRecord[]> {
  type Meta = Record<string, { items?: FilterDefinitionRecord[] }>
  return (await getSetting<Meta>({ key: routeName, type: 'meta' })).data?.[routeName]?.items ?? []
}

/** Stops the video that is playing if its card is no longer fully visible. */
export function stopHiddenVideo(scroller?: Element | null) {
  const videos = useVideoStore()
  if (!videos.getVideoplayId || !scroller) return
  const player = scroller
    .querySelector(`#${CSS.escape(`videoPlayer${videos.getVideoplayId}`)}`)
    ?.getBoundingClientRect()
  const view = scroller.getBoundingClientRect()
  if (player && (player.top < view.top || player.bottom > view.bottom)) videos.updateVideoplayId(0)
}

/** Creates the state and methods of a list that loads more rows while the user scrolls. */
export function listMixin<Item>(own: ListOptions<ListPage<Item>>): ListPage<Item> {
  const host = usePage()
  const fields: ListOptions<ListPage<Item>> = {
    ...shareFields(),
    scrolling: false,

    async getDefaultQuery(query) {
      if (!Object.keys(query).length) return
      // If the site's filters cannot be loaded, still load the list, but without them.
      const definitions = await filterDefinitions(host.route.name).catch(() => [])
      for (const [key, value] of Object.entries(rawQuery(query))) {
        const definition = definitions.findLast((each) => each.alias === key || each.key === key)
        // The user may have searched while the site's filters were loading: see `reLoad`.
        const isReplaced = key === 'map' && state.filterKeyword.search
        if (!value || isReplaced) continue
        const isFromQuestionnaire = WISHES.has(key)
        if (definition || isFromQuestionnaire) delete state.filterKeyword[key]
        if (definition) state.filterSelect[key] = withOperator(definition.symbol, value)
        // The questionnaire "智能找房" (find a home) has filters that the filter bar does not offer. The filter bar
        // would remove them from `filterSelect`.
        else if (isFromQuestionnaire) state.filterPreset = { ...state.filterPreset, [key]: value }
      }
    },

    reachBottom() {
      // Until the first rows have loaded, the end of the empty list is visible. Ignore this, because the user has not
      // scrolled there.
      const isLoadingFirstRows = state.loadingStatus === 'loadingDefault'
      if (isLoadingFirstRows) return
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

  // Each open popup, such as a filter menu, has a handler for the back key.
  const isPopupOpen = () => host.backHandlers.length > 0
  onReachBottom(() => {
    // When a filter menu opens, the app may scroll the page to make room. This must not load more rows.
    if (isPopupOpen()) return
    if (state.shown()) state.reachBottom()
  })

  // If the rows do not fill the screen, load more at once, because the user cannot scroll.
  const sizeObserver = new ResizeObserver(([entry]) => {
    const { length } = state.list
    const hasMore = length && state.loadingStatus === 'loading' && !isLoading(state)
    if (hasMore && state.shown() && isUnfilledBy(length, entry!.target)) void state.loadMore()
  })

  function repeatSizeCheck() {
    sizeObserver.disconnect()
    const scroller = state.scroller()
    // Check again whether the rows fill the screen: `observe` always runs the callback once, even without a resize.
    if (scroller) sizeObserver.observe(scroller)
  }
  watch(() => [state.list.length, state.loadingStatus, state.shown()], repeatSizeCheck, { flush: 'post' })
  onScopeDispose(() => sizeObserver.disconnect())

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
