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
  /** No toast at the end, for a list that is only an appendix to its page. */
  quietEnd?: boolean
  /** Turns the page's query into the filters of the first load. */
  getDefaultQuery(query: Query): Promise<void>
  /** The next page, or a word that there is none. A list in a scroller of its own calls it at that one's end. */
  reachBottom(): void
  /** Back to the top, and page 1 without filters. */
  toTopReflesh(): void
}

/** The filters that the site defines for a list page. */
export async function filterDefinitions(routeName: string): Promise<FilterDefinitionRecord[]> {
  type Meta = Record<string, { items?: FilterDefinitionRecord[] }>
  return (await getSetting<Meta>({ key: routeName, type: 'meta' })).data?.[routeName]?.items ?? []
}

/** Stops the video of a card that is no longer wholly on the screen. */
export function stopHiddenVideo(scroller?: Element | null) {
  const videos = useVideoStore()
  if (!videos.getVideoplayId || !scroller) return
  const player = scroller
    .querySelector(`#${CSS.escape(`videoPlayer${videos.getVideoplayId}`)}`)
    ?.getBoundingClientRect()
  const view = scroller.getBoundingClientRect()
  if (player && (player.top < view.top || player.bottom > view.bottom)) videos.updateVideoplayId(0)
}

/** Makes a page a list that grows while the user scrolls. The page's `own` fields and hooks win over the behaviour's. */
export function listMixin<Item>(own: ListOptions<ListPage<Item>>): ListPage<Item> {
  const host = usePage()
  const fields: ListOptions<ListPage<Item>> = {
    ...shareFields(),
    scrolling: false,

    async getDefaultQuery(query) {
      if (!Object.keys(query).length) return
      // When they cannot be read, the filter bar says so, and applies the query's filters once they can.
      const definitions = await filterDefinitions(host.route.name).catch(() => [])
      for (const [key, value] of Object.entries(rawQuery(query))) {
        const definition = definitions.findLast((each) => each.alias === key || each.key === key)
        if (!value) continue
        if (definition) state.filterParams[key] = withOperator(definition.symbol, value)
        // The filter bar, which has no place for these, must not drop them.
        else if (key in WISHES) state.filterPreset = { ...state.filterPreset, [key]: value }
      }
    },

    reachBottom() {
      // An emptied list is at its bottom without the user's doing.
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

  // Under an open panel the page moves only to make room for it.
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
