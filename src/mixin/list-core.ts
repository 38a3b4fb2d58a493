import { inject, onScopeDispose, provide, reactive, type InjectionKey } from 'vue'
import type { Params } from '@/api'
import { onLoad, onPullDown, onRefetch, usePage, type Page, type Query } from '@/runtime'
import { isLoading, listData, type ListStateRecord } from './list-data'
import { resumable } from './resumable'
import { whenVisible } from './when-visible'

/** Which part of the query a reload replaces: the filter bar's, the search bar's, or only the page number. */
type FilterMark = 'select' | 'keyword' | 'page'

/** Without a `filterMark`, a reload clears the filters and the keyword. */
export type ReLoadRecord = Params & { filterMark?: FilterMark; page?: number }

/** The common state of scrolling lists and lists with a pager. */
export interface ListCore<Item> extends ListStateRecord<Item> {
  /** While true, nothing is loaded. */
  waiting: boolean
  /**
   * For one of several lists on a page: whether it is visible. The list loads when it is first shown, keeps its rows
   * while hidden, and catches up on a missed reload when it is shown again.
   */
  shown(): boolean
  /** The element that scrolls the rows: the page's, unless the list has its own. */
  scroller(): Element | null | undefined
  filterSelect: Params
  filterKeyword: Params
  /** The number of reloads that have cleared all filters. The bars watch it to clear their selection. */
  filtersCleared: number
  /** Called with the page's query before the first load. */
  beforeLoad?(query: Query): void
  loadMore(): Promise<unknown> | undefined
  reLoad(record?: ReLoadRecord): Promise<unknown> | undefined
  /**
   * Refetches all loaded pages in place and keeps the scroll position. Rejects if a request fails. With `mayStay`, a
   * long public list is left as it is.
   */
  refetch(mayStay?: boolean): Promise<unknown>
}

/** The options of a list: its `loadFun`, and the fields that the page overrides. */
export type ListOptions<List extends { loadFun: unknown }> = Partial<List> & Pick<List, 'loadFun'>

const listKey: InjectionKey<ListCore<unknown>> = Symbol('list')

/** Returns the list that contains this component, if any. */
export const useList = () => inject(listKey, undefined)

/** The default `reLoad`, for pages that extend it. */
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

/** Creates the reactive state of a list. `own` overrides the common fields; `start` is the first load. */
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
        ? // A new record is at the top, and the filters may exclude it.
          reLoad(state)
        : resumable(host, () => state.refetch(reason === 'stale')).catch(() => {}),
    ),
  )
  onPullDown(() => {
    whenShown(() => state.reLoad())
    // A load in progress ends the pull-to-refresh itself, and so does another visible list.
    const endsLater = state.shown() ? isLoading(state) : [...lists].some((list) => list.shown())
    if (!endsLater) host.stopPullDownRefresh()
  })

  return state
}
