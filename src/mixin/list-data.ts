import { toRaw } from 'vue'
import { ApiError, isGone, reportUnhandled, showFailure } from '@/api'
import type { Id, ListLoader, LoadingStatus, PageData, Params, ResponseRecord } from '@/api'
import { showToast, type Page, type Query } from '@/runtime'

/** The fields of a list that are needed to load its rows. */
export interface ListStateRecord<Item> {
  host: Page
  /** The API function that loads the rows. Its type determines the type of the rows. */
  loadFun: ListLoader<Item>
  list: Item[]
  /** The number of the next page to load. In a list with a pager (`isPage`), the number of the visible page. */
  page: number
  /** True for a list with a pager, false for a list that loads more rows while the user scrolls. */
  isPage: boolean
  /** Filters that were set outside the filter bar, for example with a menu icon above the list. */
  filterPreset?: Query
  /** The filters from the filter bar and the keyword from the search bar. They override `filterPreset`. */
  readonly filterParams: Params
  /**
   * Parameters that every request has, for example the id of the project whose comments the list shows. Despite their
   * name, they override all filters.
   */
  filterDefaultParams: Params
  /**
   * Returns parameters to add to a request, such as those of the selected tab. `asked` contains those that the request
   * already has.
   */
  filterLoadingParams?(asked: Params): Params
  pageData: Partial<PageData>
  loadingStatus: LoadingStatus
  /** Resolves when the content above has loaded. To avoid a layout shift, the rows wait for it, up to a second. */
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
  const { filterPreset, filterParams, filterDefaultParams, page } = state
  const chosen = Object.entries(filterParams).filter(([, value]) => value || value === 0)
  const asked: Params = { ...filterPreset, ...Object.fromEntries(chosen), ...filterDefaultParams }
  const query = { ...asked, ...state.filterLoadingParams?.(asked) }
  delete query.page
  return { ...query, page }
}

/**
 * Returns what identifies a row. The other fields may change between two requests, for example the number of views. The
 * id alone is not enough, because some lists contain several kinds of records.
 */
function identityOf(row: unknown) {
  // A damaged response may contain null.
  const { id, title, activity_type_title } = (row ?? {}) as { id?: Id; title?: string; activity_type_title?: string }
  return JSON.stringify(id ? [id, title, activity_type_title] : row)
}

/**
 * Returns the `rows` of the next page without those that `list` already has. Pages can overlap: if a record is added at
 * the top meanwhile, the last row of page 1 becomes the first row of page 2.
 */
export function unseen<Item>(rows: Item[], list: Item[]): Item[] {
  const known = new Set(list.map(identityOf))
  return rows.filter((row) => !known.has(identityOf(row)))
}

/** Returns the rows of several pages that were requested at the same time. */
export const joinPages = <Item>(pages: { data?: Item[] }[]) =>
  pages.reduce<Item[]>((rows, { data = [] }) => [...rows, ...unseen(data, rows)], [])

/** Returns the `loadingStatus` after a page of rows: 'no' if it was the last page, 'loading' if there are more. */
export const statusAfter = (meta?: PageData): LoadingStatus =>
  meta && Number(meta.current_page) >= Number(meta.last_page) ? 'no' : 'loading'

/** Adds a page of rows to the list. The first page replaces the old rows. Returns the number of new rows. */
function takePage<Item>(state: ListStateRecord<Item>, { data, meta }: ResponseRecord<Item[]>): number {
  const isFirst = state.page === 1 || state.isPage
  if (isFirst) Object.assign(state, { list: [], pageData: {} })
  if (!Array.isArray(data) || !data.length) {
    state.loadingStatus = isFirst ? 'noDefault' : 'no'
    return 0
  }
  const added = unseen(data, toRaw(state.list))
  state.list.push(...added)
  state.pageData = meta ?? {}
  if (state.isPage) {
    state.loadingStatus = ''
  } else {
    state.page++
    state.loadingStatus = statusAfter(meta)
  }
  return added.length
}

/** Loads the rows of the page `state.page`. Never rejects. With `keepsRows`, the old rows stay visible meanwhile. */
export async function listData<Item>(state: ListStateRecord<Item>, keepsRows = false): Promise<void> {
  const { host, loadFun } = state
  const query = listQuery(state)
  const load: Load = { query: JSON.stringify(query), loadFun, running: true }
  const last = latestLoads.get(state)
  if (!keepsRows && last?.running && last.query === load.query && last.loadFun === loadFun)
    return showToast('数据加载中，请稍后...', { yields: true })
  latestLoads.set(state, load)
  const isLatest = () => latestLoads.get(state) === load
  const isRetry = state.loadingStatus.startsWith('error')

  const showsLoading = !keepsRows || !state.list.length
  if (showsLoading) {
    state.loadingStatus = state.page === 1 || state.isPage ? 'loadingDefault' : 'loading'
    if (state.isPage) Object.assign(state, { list: [], pageData: {} })
  }

  try {
    const answer = await loadFun(query, { group: state })
    if (state.above) await host.withTimeout(state.above)
    if (!isLatest()) return

    const received = answer.data?.length ?? 0
    const lastPage = Number(answer.meta?.last_page)
    if (state.isPage && state.page > 1 && !received) {
      // The rows of this page have been deleted. Do not show an empty page, because it would have no pager.
      state.page = Math.min(state.page - 1, lastPage || 1)
      return await listData(state)
    }
    const hadMostRows = takePage(state, answer) < received / 2
    // Pages can overlap. If the list already had most of these rows, load more at once, so that the user can scroll on.
    if (hadMostRows && state.page <= lastPage) return await listData(state)
  } catch (reason) {
    // The app may have started a retry by itself, for example after a POST. Do not replace the toast about the POST.
    if (isRetry && reason instanceof ApiError) showFailure(reason, '', { yields: true })
    reportUnhandled(reason)
    const isPageLeft = reason instanceof ApiError && reason.kind === 'left'
    // If the rows belong to a deleted record, for example to a deleted post, show an empty list instead of an error.
    const outcome = isGone(reason) ? 'no' : 'error'
    if (isPageLeft) {
      load.running = false
      await host.whenShown()
      if (isLatest()) return await listData(state, keepsRows)
    } else if (isLatest() && showsLoading) state.loadingStatus = `${outcome}${state.page === 1 ? 'Default' : ''}`
  }
  load.running = false
}
