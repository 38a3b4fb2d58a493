import { toRaw } from 'vue'
import { ApiError, isGone, reportUnhandled } from '@/api'
import type { ListLoader, LoadingStatus, PageData, Params, ResponseRecord } from '@/api'
import { showToast, type Page, type Query } from '@/runtime'

/** The fields of a list that loading reads and writes. */
export interface ListStateRecord<Item> {
  host: Page
  /** The API function that loads the rows. It defines their type. */
  loadFun: ListLoader<Item>
  list: Item[]
  /** The next page to load, or with `isPage` the visible page. */
  page: number
  /** Shows one page at a time, with a pager, instead of appending pages while the user scrolls. */
  isPage: boolean
  /** The filters of the selected icon above the list, or of smart finding. */
  filterPreset?: Query
  /** The filters that the user has selected since. They override `filterPreset`. */
  filterParams: Params
  /** The page's fixed filters. They override both. */
  filterDefaultParams: Params
  /** Returns parameters to add to the query. */
  filterLoadingParams?(asked: Params): Params
  /** The parameters of the selected tab. */
  filterTabParams?: Params
  pageData: Partial<PageData>
  loadingStatus: LoadingStatus
  /** A load of content above the list. The list waits up to a second for it, to avoid a layout shift. */
  above?: Promise<unknown>
}

interface Load {
  /** The query as JSON. */
  query: string
  loadFun: unknown
  running: boolean
}

/** The latest load of each list. Only that one may change the list. */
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

/** Removes rows that the list already has: new rows at the top move others to the next page. */
function unseen<Item>(rows: Item[], list: Item[]): Item[] {
  const shown = new Set(list.slice(-rows.length).map((row) => JSON.stringify(row)))
  return rows.filter((row) => !shown.has(JSON.stringify(row)))
}

/** Returns the status of a scrolling list after a page has loaded. */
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
 * Loads the list's next page. Never rejects: `loadingStatus` has the outcome. With `keepsRows` the rows of a numbered
 * page stay until the response arrives.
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
    const answer = await loadFun(query, { lane: state })
    if (state.above) await host.withTimeout(state.above)
    if (isLatest() && state.isPage && state.page > 1 && !answer.data?.length) {
      // Rows have been deleted, and this page no longer exists. Go to the last one, because an empty page has no pager.
      state.page = Math.min(state.page - 1, Number(answer.meta?.last_page) || 1)
      load.running = false
      return await listData(state)
    }
    if (isLatest() && state.isPage) state.list = []
    const before = state.list.length
    if (isLatest()) takePage(state, answer)
    const hardlyGrew = state.list.length - before < (answer.data?.length ?? 0) / 2
    // The list has hardly grown, so the user is still at its end and cannot scroll to load more.
    if (isLatest() && !state.isPage && hardlyGrew && state.page <= Number(answer.meta?.last_page))
      return await listData(state)
  } catch (reason) {
    reportUnhandled(reason)
    left = reason instanceof ApiError && reason.kind === 'left'
    // If the parent record has been deleted, its list is empty.
    if (isLatest() && !left && showsLoading)
      state.loadingStatus = `${isGone(reason) ? 'no' : 'error'}${state.page === 1 ? 'Default' : ''}`
  }
  load.running = false
  if (isLatest()) host.stopPullDownRefresh()
  if (left) void host.whenShown().then(() => (isLatest() ? listData(state, keepsRows) : undefined))
}
