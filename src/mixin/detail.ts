import { reactive, watch, watchEffect } from 'vue'
import { isGone, latestOnly, showFailure, type DetailLoader, type Id, type LoadingStatus, type Params } from '@/api'
import type { ShareUserData } from '@/api/records/user'
import { onLoad, onRefetch, openPages, usePage, type Page, type Query } from '@/runtime'
import { correctListedPrices } from './listed-prices'
import { deletedRecords, recordKey } from './listed-rows'
import { resumable } from './resumable'
import { useSharer } from './sharer'

export interface DetailPage<Detail> {
  host: Page
  /** The API function that loads the record. Its type determines the type of `detail`. */
  loadFun: DetailLoader<Detail>
  /** The record that the page shows. An empty object until it has loaded. */
  detail: Detail
  show: boolean
  loadingStatus: LoadingStatus
  /** The id of the record to load. If it is 0 (the default), the request contains the page's whole query instead. */
  id: Id
  /** Request parameters in addition to the page's query. Ignored if `id` is set. */
  options: Params
  /**
   * The source of the page's title: true for the `title` of the record, false for the title of the route. For any other
   * title, set a function that returns it.
   */
  setTitle: boolean | ((detail: Detail) => string | undefined)
  /**
   * Resolves when the content above the record has loaded. To avoid a layout shift, the record stays hidden until then,
   * but at most for a second.
   */
  above?: Promise<unknown>
  /** The user who has shared the link to this page. The page shows them as the person to contact. */
  readonly shareUserData?: ShareUserData
  /** True while `shareUserData` is loading. */
  readonly awaitsSharer: boolean
  /** Called with the page's query before the record loads for the first time. */
  beforeLoad?(query: Query): void
  /** Called when the record has loaded, but not after a refetch. */
  detailBack?(): void
  /** Loads the record and shows the loading state meanwhile. Never rejects: `loadingStatus` contains the outcome. */
  detailData(): Promise<void>
  /** Loads the record again while the old one stays visible. Rejects if the request fails. */
  refetch(): Promise<void>
}

/** Creates the state and methods of a page that shows one record. The fields in `own` override the defaults. */
export function detailMixin<Detail extends { id?: unknown; title?: unknown }>(
  own: Partial<DetailPage<Detail>> & Pick<DetailPage<Detail>, 'loadFun'>,
): DetailPage<Detail> {
  const host = usePage()
  const sharer = useSharer({ orLast: true })
  const fields: DetailPage<Detail> = {
    host,
    detail: {} as Detail,
    show: false,
    loadingStatus: '',
    id: 0,
    options: {},
    setTitle: true,
    get shareUserData() {
      return sharer.data
    },
    get awaitsSharer() {
      return sharer.status === 'idle' || sharer.status === 'loading'
    },
    detailData,
    refetch,
    ...own,
  }
  const state = reactive(fields) as unknown as DetailPage<Detail>

  const titleOf = (detail: Detail) =>
    typeof state.setTitle === 'function' ? state.setTitle(detail) : state.setTitle && detail.title
  watchEffect(
    () => {
      const title = state.loadingStatus === 'loading' ? '数据请求中...' : state.show && titleOf(state.detail)
      host.setTitle(String(title || host.route.style.navigationBarTitleText))
    },
    { flush: 'sync' },
  )

  const recordQuery = () => (state.id && state.id !== '0' ? { id: state.id } : { ...state.options, ...host.query })

  watch(
    () => state.detail,
    (detail) => {
      if (!detail.id) return
      // The record may have been hidden for a while, for example during a review.
      deletedRecords.delete(recordKey(host.route.name, recordQuery().id))
      correctListedPrices(detail, host)
    },
  )

  const load = () => state.loadFun(recordQuery())

  function removeDeletedRecord() {
    Object.assign(state, { detail: {}, show: false, loadingStatus: 'no' })
    deletedRecords.add(recordKey(host.route.name, recordQuery().id))
    // The other open pages may still list the record. With 'posted', because long lists are not refetched when stale.
    for (const page of openPages()) if (page !== host) page.refetchWhenShown('posted')
  }

  async function refetch() {
    const isNewest = latestOnly(fields)
    const { data } = await load().catch((reason: unknown) => {
      if (isGone(reason)) removeDeletedRecord()
      throw reason
    })
    if (data && state.show && isNewest()) state.detail = data
  }

  async function detailData() {
    Object.assign(state, { detail: {}, show: false, loadingStatus: 'loading' })
    try {
      const { status, data } = await resumable(host, load)
      const found = status === 'success' && !!data
      if (found && state.above) await host.withTimeout(state.above)
      Object.assign(state, found ? { detail: data, show: true, loadingStatus: '' } : { loadingStatus: 'no' })
    } catch (reason) {
      if (isGone(reason)) return removeDeletedRecord()
      showFailure(reason)
      state.loadingStatus = 'error'
    }
    if (state.detail.id) state.detailBack?.()
  }

  onRefetch(() => {
    if (!state.show) return state.loadingStatus === 'loading' ? undefined : state.detailData()
    return resumable(host, state.refetch).catch(() => {})
  })

  onLoad((query) => {
    state.beforeLoad?.(query)
    return state.detailData()
  })

  return state
}
