import { inject, provide, reactive, type InjectionKey } from 'vue'
import type { Params } from '@/api'
import { onLoad, onPullDown, onRefetch, usePage, type Query } from '@/runtime'
import { listData, listQuery, type ListStateRecord } from './list-data'
import { registerRows } from './listed-rows'
import { resumable } from './resumable'
import { whenVisible } from './when-visible'

/** New request parameters for a list. */
export type ReLoadRecord = Params & {
  /** What the list keeps when it reloads. By default, it clears its filters and its search keyword. */
  filterMark?:
    /** Keeps the search keyword, but replaces the filters. */
    | 'select'
    /** Keeps the filters, but replaces the search keyword. */
    | 'keyword'
    /** Keeps the filters and the search keyword, for example to show another page of the list. */
    | 'page'
  page?: number
  search?: string
}

/** The state and methods of all lists, with and without a pager. */
export interface ListCore<Item> extends ListStateRecord<Item> {
  /** While this is true, the list does not load, because the page does not know the request parameters yet. */
  waiting: boolean
  /** Returns whether the list is visible. Only needed for a list under a tab: it does not load while it is hidden. */
  shown(): boolean
  /** Returns the element that scrolls the rows. By default this is the scroller of the page. */
  scroller(): Element | null | undefined
  /** The filters from the filter bar. At first, those of the page's query. */
  filterSelect: Params
  /** The keyword from the search bar. Until the user filters or searches, a page can add its other URL parameters. */
  filterKeyword: Params & { search?: string }
  /** How often the list has cleared its filters. When this number changes, the filter and search bars clear too. */
  filtersCleared: number
  /** Called with the page's query before the list loads for the first time. */
  beforeLoad?(query: Query): void
  loadMore(): Promise<unknown> | undefined
  reLoad(record?: ReLoadRecord): Promise<unknown> | undefined
  /** Refetches all loaded rows and keeps the scroll position. Rejects if a request fails. */
  refetch(): Promise<unknown>
}

/** The options of a list: its `loadFun`, and any other fields that override the defaults. */
export type ListOptions<List extends { loadFun: unknown }> = Partial<List> & Pick<List, 'loadFun'>

const listKey: InjectionKey<ListCore<unknown>> = Symbol('list')

/** For components that belong to a list, such as a filter bar: returns this list. */
export const useList = () => inject(listKey, undefined)

/** Empties a list and loads it again. Exported for lists that define their own method `reLoad`. */
export function reLoad(state: ListCore<unknown>, { filterMark, page = 1, ...filters }: ReLoadRecord = {}) {
  if (filterMark === 'select')
    Object.assign(state, { filterSelect: filters, filterKeyword: { search: state.filterKeyword.search } })
  if (filterMark === 'keyword') state.filterKeyword = filters
  // A keyword is searched for in the whole city, not only in the surroundings of a school.
  if (state.filterKeyword.search) delete state.filterSelect.map
  if (!filterMark)
    Object.assign(state, { filterSelect: {}, filterKeyword: {}, filtersCleared: state.filtersCleared + 1 })
  Object.assign(state, { list: [], page, loadingStatus: 'loadingDefault' })
  return state.loadMore()
}

const queryOfRows = (state: ListCore<unknown>) => JSON.stringify({ ...listQuery(state), page: 1 })

/** Reloads a list without filters, but keeps the old rows visible until the new ones arrive. */
async function pullDown(state: ListCore<unknown>) {
  const { list, page, loadingStatus } = state
  const query = queryOfRows(state)
  const loading = state.reLoad()
  const hadFilters = queryOfRows(state) !== query
  if (!list.length) return loading
  state.list = list
  await loading
  const hasFailed = state.list === list
  // The old rows may only stay if they fit the filter bar, which is clear now.
  if (hasFailed) Object.assign(state, hadFilters ? { list: [] } : { page, loadingStatus })
}

/**
 * Returns whether a list keeps its stale rows instead of refetching them. A refetch sends a request for each page of
 * rows that the user has loaded, which is too much for a long list.
 */
function keepsStaleRows({ host, isPage, page }: ListCore<unknown>) {
  const loadedPages = isPage ? 1 : page - 1
  const isLong = loadedPages > 3
  // Pages that need a login show the user's own records. These must be up to date, even in a long list.
  const needsLogin = host.route.meta.rules
  return isLong && !needsLogin
}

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
    get filterParams() {
      return { ...state.filterSelect, ...state.filterKeyword }
    },
    filterSelect: {},
    filterKeyword: {},
    filterPreset: undefined,
    filterDefaultParams: {},
    filtersCleared: 0,
    pageData: {},
    loadingStatus: 'loading',
    loadMore: () => (state.waiting ? undefined : listData(state)),
    reLoad: (record) => reLoad(state, record),
    refetch: async () => (await import('./refetch')).refetchRows(state),
  }
  // Not with `{ ...common }`, because that would replace the getter by its value.
  const state = reactive(Object.assign(common, own)) as unknown as State
  provide(listKey, state)

  registerRows(state)

  const whenShown = whenVisible(() => state.shown())
  const retryWhenShown = whenVisible(() => state.shown())
  /** Whether the user has created a record since the list last loaded. */
  let hasNewRecord = false
  let refetches = 0
  onLoad((query) =>
    whenShown(() => {
      hasNewRecord = false
      state.beforeLoad?.(query)
      return start(query)
    }),
  )
  onRefetch((reason) => {
    if (reason === 'stale' && keepsStaleRows(state))
      return retryWhenShown(() => state.loadingStatus === 'error' && state.loadMore())
    hasNewRecord ||= reason === 'added'
    whenShown(() => {
      const mark = ++refetches
      const isLatest = () => mark === refetches
      if (!hasNewRecord) return resumable(host, () => state.refetch(), isLatest).catch(() => {})
      hasNewRecord = false
      // Reload from the top and without filters, because the user looks for their new record there.
      return reLoad(state)
    })
  })
  onPullDown(() => whenShown(() => pullDown(state)))

  return state
}
