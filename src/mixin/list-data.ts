import { toRaw } from 'vue'
import { ApiError, isGone, reportUnhandled } from '@/api'
import type { ListLoader, LoadingStatus, PageData, Params, ResponseRecord } from '@/api'
import { showToast, type Page, type Query } from '@/runtime'

/** The fields of a list page that its loads read and write. */
export interface ListStateRecord<Item> {
  host: Page
  /** The API function to load with. The type of the rows follows from it. */
  loadFun: ListLoader<Item>
  list: Item[]
  /** The page to load next, or with `isPage` the page shown. */
  page: number
  /** One page at a time, chosen with a pager, instead of pages appended while scrolling. */
  isPage: boolean
  /** What the tapped icon above the list asks for, or smart finding; missing while neither is in force. */
  filterPreset?: Query
  /** What the user chose since; it wins over the icon's. */
  filterParams: Params
  /** Whose rows the page shows: its fixed conditions, which win over both. */
  filterDefaultParams: Params
  /** What the page adds to a query, told all that is asked for. */
  filterLoadingParams?(asked: Params): Params
  /** What the chosen tab sends. */
  filterTabParams?: Params
  pageData: Partial<PageData>
  loadingStatus: LoadingStatus
  /** What loads to stand above. The list waits for it, a second at most, so as not to be pushed down. */
  above?: Promise<unknown>
}

interface Load {
  /** What it asks for. */
  query: string
  loadFun: unknown
  running: boolean
}

/** Each list's latest load. Only that one may write to the list. */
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

/** The rows that are not shown yet. What has risen to the top since pushes rows from one page down into the next. */
function unseen<Item>(rows: Item[], list: Item[]): Item[] {
  const shown = new Set(list.slice(-rows.length).map((row) => JSON.stringify(row)))
  return rows.filter((row) => !shown.has(JSON.stringify(row)))
}

/** After a page of a scrolling list. */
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
 * Loads a list's next page into it. Never fails: the list's `loadingStatus` tells how it went. With `keepsRows`
 * the rows of a numbered page stay until the response arrives.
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
      // Rows have been deleted since the pager was drawn, and without it there would be no way back to the others.
      state.page = Math.min(state.page - 1, Number(answer.meta?.last_page) || 1)
      load.running = false
      return await listData(state)
    }
    if (isLatest() && state.isPage) state.list = []
    const before = state.list.length
    if (isLatest()) takePage(state, answer)
    const hardlyGrew = state.list.length - before < (answer.data?.length ?? 0) / 2
    // The end of the list is where it was, and nobody would scroll there again to ask for more.
    if (isLatest() && !state.isPage && hardlyGrew && state.page <= Number(answer.meta?.last_page))
      return await listData(state)
  } catch (reason) {
    reportUnhandled(reason)
    left = reason instanceof ApiError && reason.kind === 'left'
    // What belongs to a record that is gone is gone, too.
    if (isLatest() && !left && showsLoading)
      state.loadingStatus = `${isGone(reason) ? 'no' : 'error'}${state.page === 1 ? 'Default' : ''}`
  }
  load.running = false
  if (isLatest()) host.stopPullDownRefresh()
  if (left) void host.whenShown().then(() => (isLatest() ? listData(state, keepsRows) : undefined))
}
