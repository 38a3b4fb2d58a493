import { inject, onScopeDispose, provide, reactive, type InjectionKey } from 'vue'
import type { Params } from '@/api'
import { onLoad, onPullDown, onRefetch, usePage, type Page, type Query } from '@/runtime'
import { isLoading, listData, type ListStateRecord } from './list-data'
import { resumable } from './resumable'
import { whenVisible } from './when-visible'

/**
 * Which parameters of the list's request a reload changes: the filters from the filter bar ('select'), the keyword from
 * the search bar ('keyword'), or only the page number ('page'). The others keep their values.
 */
type FilterMark = 'select' | 'keyword' | 'page'

/**
 * The new request parameters for the reload of a list. `filterMark` says what they replace: the filters ('select'), the
 * keyword ('keyword'), or only the page number ('page'). Without a `filterMark`, the reload clears all filters and the
 * keyword.
 */
export type ReLoadRecord = Params & { filterMark?: FilterMark; page?: number }

/** The state that all lists have, both those that grow while the user scrolls and those with a pager. */
export interface ListCore<Item> extends ListStateRecord<Item> {
  /**
   * While this is true, the list does not load any rows, for example because the page does not know the request
   * parameters yet.
   */
  waiting: boolean
  /**
   * Returns whether the list is visible. Only needed if a page has several lists, for example under tabs. A list loads
   * when it is first shown, and keeps its rows while it is hidden. If it misses a reload while it is hidden, it reloads
   * when it is shown again.
   */
  shown(): boolean
  /** Returns the element that scrolls the rows. By default this is the scroller of the page. */
  scroller(): Element | null | undefined
  filterSelect: Params
  filterKeyword: Params
  /**
   * How often all filters of the list have been cleared. When this number changes, the search bar and the filter bar
   * clear their selection.
   */
  filtersCleared: number
  /** Called with the page's query before the list loads for the first time. */
  beforeLoad?(query: Query): void
  loadMore(): Promise<unknown> | undefined
  reLoad(record?: ReLoadRecord): Promise<unknown> | undefined
  /**
   * Refetches all loaded rows and keeps the scroll position. Rejects if a request fails.
   *
   * With `mayStay`, a long list keeps its old rows, because refetching them would take many requests. Lists on pages
   * that need a login are always refetched, because they contain the user's own records, such as clients or orders,
   * which must be up to date.
   */
  refetch(mayStay?: boolean): Promise<unknown>
}

/** The options of a list: its `loadFun`, and any other fields that override the defaults. */
export type ListOptions<List extends { loadFun: unknown }> = Partial<List> & Pick<List, 'loadFun'>

const listKey: InjectionKey<ListCore<unknown>> = Symbol('list')

/**
 * Returns the list to which the calling component belongs. The component may be, for example, the list's filter bar.
 * Returns undefined if there is no list.
 */
export const useList = () => inject(listKey, undefined)

/** Reloads a list from the first page. This is the default `reLoad` of all lists, exported for pages that extend it. */
export function reLoad(state: ListCore<unknown>, { filterMark, page = 1, ...filters }: ReLoadRecord = {}) {
  if (filterMark === 'select') state.filterSelect = filters
  if (filterMark === 'keyword') state.filterKeyword = filters
  if (!filterMark)
    Object.assign(state, { filterSelect: {}, filterKeyword: {}, filtersCleared: state.filtersCleared + 1 })
  state.filterParams = { ...state.filterSelect, ...state.filterKeyword }
  Object.assign(state, { list: [], page, loadingStatus: 'loadingDefault' })
  return state.loadMore()
}

export const listsOfPage = new WeakMap<Page, Set<ListCore<unknown>>>()

/**
 * Creates the reactive state of a list. `own` contains the fields that override the defaults. `start` is called once,
 * to load the first rows.
 */
export function listCore<State extends ListCore<unknown>>(
  own: ListOptions<State>,
  start: (query: Query) => unknown,
): State {
  const host = usePage()
  const common: Omit<ListCore<unknown>, 'loadFun'> = {
    host,
    list: [],
    page: 1,
    isPage: false,
    waiting: false,
    shown: () => true,
    scroller: () => host.scroller.value,
    filterParams: {},
    filterSelect: {},
    filterKeyword: {},
    filterPreset: undefined,
    filterDefaultParams: {},
    filtersCleared: 0,
    pageData: {},
    loadingStatus: 'loading',
    loadMore: () => (state.waiting ? undefined : listData(state)),
    reLoad: (record) => reLoad(state, record),
    refetch: async (mayStay) => (await import('./refetch')).refetchRows(state, mayStay),
  }
  const state = reactive({ ...common, ...own }) as unknown as State
  provide(listKey, state)

  const lists = listsOfPage.get(host) ?? new Set()
  listsOfPage.set(host, lists.add(state))
  onScopeDispose(() => lists.delete(state))

  const whenShown = whenVisible(() => state.shown())
  onLoad((query) =>
    whenShown(() => {
      state.beforeLoad?.(query)
      return start(query)
    }),
  )
  onRefetch((reason) =>
    whenShown(() =>
      reason === 'added'
        ? // Reload from the top and without filters, because the user looks for their new record there.
          reLoad(state)
        : resumable(host, () => state.refetch(reason === 'stale')).catch(() => {}),
    ),
  )
  onPullDown(() => {
    whenShown(() => state.reLoad())
    // A visible list hides the pull-to-refresh spinner when it has finished loading. If no list is going to do so, hide
    // the spinner now.
    const listHidesSpinner = state.shown() ? isLoading(state) : [...lists].some((list) => list.shown())
    if (!listHidesSpinner) host.stopPullDownRefresh()
  })

  return state
}
