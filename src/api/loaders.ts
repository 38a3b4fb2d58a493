import { showToast, type Page } from '@/runtime'
import { get } from './base'
import { ApiError, failureText, resumable, showFailure } from './failure'
import type { Id, LoadingStatus, PageData, Params, ResponseRecord } from './types'

interface StateRecord {
  host: Page
  /** What loads to stand above. The list or the record waits for it, a second at most, so as not to be pushed down. */
  above?: Promise<unknown>
}

/** The fields of a list page that the paged loader reads and writes. */
export interface ListStateRecord<Item> extends StateRecord {
  list: Item[]
  /** The page to load next, or with `isPage` the page shown. */
  page: number
  /** One page at a time, chosen with a pager, instead of pages appended while scrolling. */
  isPage: boolean
  /** What the user chose. */
  filterParams: Params
  /** The page's fixed conditions; they win over the user's. */
  filterDefaultParams: Params
  filterLoadingParams: Params
  /** What the chosen tab sends. */
  filterTabParams?: Params
  pageData: Partial<PageData>
  loadingStatus: LoadingStatus
}

/** Each list's latest load. Only that one may write to the list. */
const latestLoads = new WeakMap<object, { request: string; running: boolean }>()

export const isLoading = (state: ListStateRecord<unknown>) => !!latestLoads.get(state)?.running

function listQuery(state: ListStateRecord<unknown>): Params {
  const { filterParams, filterDefaultParams, filterTabParams, filterLoadingParams, page } = state
  const chosen = Object.entries(filterParams).filter(([, value]) => value || value === 0)
  const query: Params = {
    ...Object.fromEntries(chosen),
    ...filterDefaultParams,
    ...filterTabParams,
    ...filterLoadingParams,
  }
  delete query.page
  return { ...query, page }
}

function takePage<Item>(state: ListStateRecord<Item>, { data, meta }: ResponseRecord<Item[]>) {
  if (!Array.isArray(data) || !data.length) {
    state.loadingStatus = state.page === 1 || state.isPage ? 'noDefault' : 'no'
    return
  }
  state.list.push(...data)
  state.pageData = meta ?? {}
  if (state.isPage) {
    state.loadingStatus = ''
  } else {
    state.page++
    state.loadingStatus = meta && Number(meta.current_page) === Number(meta.last_page) ? 'no' : 'loading'
  }
}

/** Loads a list's next page into it. Never fails: the list's `loadingStatus` tells how it went. */
export async function listData<Item>(path: string, state: ListStateRecord<Item>): Promise<void> {
  const { host } = state
  const query = listQuery(state)
  const load = { request: JSON.stringify([path, query]), running: true }
  if (isLoading(state) && latestLoads.get(state)?.request === load.request)
    return showToast('数据加载中，请稍后...', { yields: true })
  latestLoads.set(state, load)
  const isLatest = () => latestLoads.get(state) === load

  state.loadingStatus = state.page === 1 || state.isPage ? 'loadingDefault' : 'loading'
  if (state.isPage) Object.assign(state, { list: [], pageData: {} })

  let interrupted = false
  try {
    const answer = await get<Item[]>(path, query)
    if (state.above) await host.briefly(state.above)
    if (isLatest()) takePage(state, answer)
  } catch (reason) {
    interrupted = reason instanceof ApiError && reason.kind === 'left'
    if (isLatest() && !interrupted) state.loadingStatus = state.page === 1 ? 'errorDefault' : 'error'
  }
  load.running = false
  if (isLatest()) host.stopPullDownRefresh()
  if (interrupted) void host.whenShown().then(() => (isLatest() ? listData(path, state) : undefined))
}

/** The fields of a detail page that the detail loader reads and writes. */
export interface DetailStateRecord<Detail> extends StateRecord {
  /** Empty until `show`. */
  detail: Detail
  show: boolean
  loadingStatus: LoadingStatus
  /** 0: the record is named by `options` and the page's query. */
  id: Id
  options: Params
  /** Title the page with the record's `title`. */
  setTitle: boolean
}

/** How the server refuses a record that was deleted: nothing for a user to read, and no use in trying again. */
const NO_SUCH_RECORD = 'No query results for model'

/**
 * Loads a page's record into it; left in the middle, it goes on at the return. Never fails: the page's
 * `loadingStatus` tells how it went.
 */
export async function detailData<Detail>(path: string, state: DetailStateRecord<Detail>): Promise<void> {
  const { host, id } = state
  const routeTitle = host.route.style.navigationBarTitleText
  host.setTitle('数据请求中...')
  Object.assign(state, { detail: {}, show: false, loadingStatus: 'loading' })

  try {
    const query = id && id !== '0' ? { id } : { ...state.options, ...host.query }
    const { status, data } = await resumable(host, () =>
      get<(Detail & { title?: string }) | null>(path, query, { quiet: true }),
    )
    const found = status === 'success' && !!data
    if (found && state.above) await host.briefly(state.above)
    host.setTitle((found && state.setTitle && data.title) || routeTitle)
    Object.assign(state, found ? { detail: data, show: true, loadingStatus: '' } : { loadingStatus: 'no' })
  } catch (reason) {
    const isGone = failureText(reason).includes(NO_SUCH_RECORD)
    if (isGone) host.setTitle(routeTitle)
    else showFailure(reason)
    state.loadingStatus = isGone ? 'no' : 'error'
  }
}
