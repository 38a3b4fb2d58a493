import { toRaw } from 'vue'
import { ApiError, isGone, reportUnhandled } from '@/api'
import type { ListLoader, LoadingStatus, PageData, Params, ResponseRecord } from '@/api'
import { showToast, type Page, type Query } from '@/runtime'

/** The part of a list's state that is needed to load its rows, such as the filters and the page number. */
export interface ListStateRecord<Item> {
  host: Page
  /** The API function that loads the rows. Its type determines the type of the rows. */
  loadFun: ListLoader<Item>
  list: Item[]
  /** The number of the next page to load. In a list with a pager (`isPage`), the number of the visible page. */
  page: number
  /**
   * True for a list with a pager, which shows one page of rows at a time. False for a list that loads more rows while
   * the user scrolls.
   */
  isPage: boolean
  /**
   * Filters that were set outside the filter bar: with a menu icon above the list, such as "near the metro", or with
   * the questionnaire "智能找房" (smart finding).
   */
  filterPreset?: Query
  /** The filters from the filter bar and the keyword from the search bar. They override `filterPreset`. */
  filterParams: Params
  /**
   * Filters that the page itself adds to every request, for example the id of the project whose comments the list
   * shows. The name is misleading: these filters are no default values, because they override `filterPreset` and
   * `filterParams`.
   */
  filterDefaultParams: Params
  /**
   * Returns additional request parameters. `asked` contains the parameters that the request already has, for example
   * those of the filters.
   */
  filterLoadingParams?(asked: Params): Params
  /** The request parameters of the selected tab above the list. */
  filterTabParams?: Params
  pageData: Partial<PageData>
  loadingStatus: LoadingStatus
  /**
   * Resolves when the content above the list has loaded. The rows stay hidden until then, but for a second at most, to
   * avoid a layout shift.
   */
  above?: Promise<unknown>
}

interface Load {
  /** The request's query as JSON, to recognise a second request for the same rows. */
  query: string
  loadFun: unknown
  running: boolean
}

/** The latest load of each list. The responses of earlier loads are ignored. */
const latestLoads = new WeakMap<object, Load>()

export const isLoading = (state: ListStateRecord<unknown>) => !!latestLoads.get(state)?.running

export function listQuery(state: ListStateRecord<unknown>): Params {
  const { filterPreset, filterParams, filterDefaultParams, filterTabParams, page } = state
  const chosen = Object.entries(filterParams).filter(([, value]) => value || value === 0)
  const asked: Params = { ...filterPreset, ...Object.fromEntries(chosen), ...filterDefaultParams, ...filterTabParams }
  const query = { ...asked, ...state.filterLoadingParams?.(asked) }
  delete query.page
  return { ...query, page }
}

/**
 * Returns only the rows that the list does not contain yet. When a new row is added at the top, the server moves the
 * last row of each page to the next page, so that the app receives this row twice.
 */
export function unseen<Item>(rows: Item[], list: Item[]): Item[] {
  const shown = new Set(list.slice(-rows.length).map((row) => JSON.stringify(row)))
  return rows.filter((row) => !shown.has(JSON.stringify(row)))
}

/**
 * Returns the `loadingStatus` of a list after it has loaded a page of rows: 'no' if this was the last page, 'loading'
 * if there are more.
 */
export const statusAfter = (meta?: PageData): LoadingStatus =>
  meta && Number(meta.current_page) >= Number(meta.last_page) ? 'no' : 'loading'

function takePage<Item>(state: ListStateRecord<Item>, { data, meta }: ResponseRecord<Item[]>) {
  if (!Array.isArray(data) || !data.length) {
    const isFirst = state.page === 1 || state.isPage
    if (isFirst) state.pageData = {}
    state.loadingStatus = isFirst ? 'noDefault' : 'no'
    return
  }
  state.list.push(...unseen(data, toRaw(state.list)))
  state.pageData = meta ?? {}
  if (state.isPage) {
    state.loadingStatus = ''
  } else {
    state.page++
    state.loadingStatus = statusAfter(meta)
  }
}

/**
 * Loads the next page of rows. Never rejects: `loadingStatus` contains the outcome. With `keepsRows`, a list with a
 * pager shows its old rows until the response arrives.
 */
export async function listData<Item>(state: ListStateRecord<Item>, keepsRows = false): Promise<void> {
  const { host, loadFun } = state
  const query = listQuery(state)
  const load: Load = { query: JSON.stringify(query), loadFun, running: true }
  const last = latestLoads.get(state)
  if (!keepsRows && last?.running && last.query === load.query && last.loadFun === loadFun)
    return showToast('数据加载中，请稍后...', { yields: true })
  latestLoads.set(state, load)
  const isLatest = () => latestLoads.get(state) === load

  const showsLoading = !keepsRows || !state.list.length
  if (showsLoading) {
    state.loadingStatus = state.page === 1 || state.isPage ? 'loadingDefault' : 'loading'
    if (state.isPage) Object.assign(state, { list: [], pageData: {} })
  }

  let left = false
  try {
    const answer = await loadFun(query, { group: state })
    if (state.above) await host.withTimeout(state.above)
    if (isLatest() && state.isPage && state.page > 1 && !answer.data?.length) {
      // The requested page no longer exists, because rows have been deleted. Load the last existing page instead. An
      // empty page would have no pager, so the user could not leave it.
      state.page = Math.min(state.page - 1, Number(answer.meta?.last_page) || 1)
      load.running = false
      return await listData(state)
    }
    if (isLatest() && state.isPage) state.list = []
    const before = state.list.length
    if (isLatest()) takePage(state, answer)
    const hardlyGrew = state.list.length - before < (answer.data?.length ?? 0) / 2
    // Most of the received rows were in the list already, so the list has hardly grown. The user is still at its end
    // and cannot scroll on to load more. Load the next page at once.
    if (isLatest() && !state.isPage && hardlyGrew && state.page <= Number(answer.meta?.last_page))
      return await listData(state)
  } catch (reason) {
    reportUnhandled(reason)
    left = reason instanceof ApiError && reason.kind === 'left'
    if (isLatest() && !left && showsLoading)
      // A list can belong to a record, as comments belong to a post. If this record has been deleted (`isGone`), the
      // list has no more rows, so do not show an error.
      state.loadingStatus = `${isGone(reason) ? 'no' : 'error'}${state.page === 1 ? 'Default' : ''}`
  }
  load.running = false
  if (isLatest()) host.stopPullDownRefresh()
  if (left) void host.whenShown().then(() => (isLatest() ? listData(state, keepsRows) : undefined))
}
