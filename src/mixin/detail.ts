import { reactive, watch, watchEffect } from 'vue'
import {
  api,
  isGone,
  latestOnly,
  showFailure,
  type DetailLoader,
  type Id,
  type LoadingStatus,
  type Params,
} from '@/api'
import type { ShareUserData } from '@/api/records/user'
import { onLoad, onRefetch, stack, usePage, type Page, type Query } from '@/runtime'
import { useSharerStore } from '@/store'
import { shareAccountTypes } from '@/utils'
import { blockMixin, sideLoad, type Block } from './block'
import { listsOfPage } from './list-core'
import { resumable } from './resumable'

export interface DetailPage<Detail> {
  host: Page
  /** The API function to load with. The type of the record follows from it. */
  loadFun: DetailLoader<Detail>
  /** Empty until `show`. */
  detail: Detail
  show: boolean
  loadingStatus: LoadingStatus
  /** 0: the record is named by `options` and the page's query. */
  id: Id
  options: Params
  /** Title the page with the record's `title`, or with what this makes of the record. */
  setTitle: boolean | ((detail: Detail) => string | undefined)
  /** What loads to stand above. The record waits for it, a second at most, so as not to be pushed down. */
  above?: Promise<unknown>
  /** Who shared the page; they stand as its contact. */
  readonly shareUserData?: ShareUserData
  /** They are still being asked for. */
  readonly awaitsSharer: boolean
  /** Called with the page's query before the first load. */
  beforeLoad?(query: Query): void
  /** Called when a record has loaded. */
  detailBack?(): void
  /** Loads the record; left in the middle, it goes on at the return. Never fails: `loadingStatus` tells how it went. */
  detailData(): Promise<void>
  /** Replaces the record in place. Rejects if the request fails. */
  refetch(): Promise<void>
}

/**
 * The sharer named in a page's query, else the app-wide one. Where the site allows it, whoever shared a link stays the
 * contact on the pages that follow.
 */
async function loadSharer(host: Page): Promise<ShareUserData | undefined> {
  const sharers = useSharerStore()
  const { share_from, spm = '', user_id } = host.query
  if (!share_from) return sharers.getShareUserData
  const ask = () => resumable(host, () => api.getShareUser(share_from))
  // A link can outlive whoever shared it. The page has its own contact then, but not for one answer that was lost.
  const user = (await ask().catch((reason: unknown) => (isGone(reason) ? undefined : ask())))?.data
  if (!user?.id) return undefined
  // Anybody can write a link, and nobody must stand in for a project's staff or a listing's broker by that alone.
  if (user.account_type_key === 'member' && !shareAccountTypes().includes('member')) return undefined

  const sharer = { ...user, share_from: user.id, spm }
  // The cards of a broker's own list name the broker too, though nobody has shared them.
  const isOwnCard = user_id === share_from && !spm
  if (!isOwnCard) sharers.updateShareUserData(sharer)
  return sharer
}

/** The page's sharer, who stays: a link that is opened above changes nobody's contact here. */
export function usePageSharer() {
  const host = usePage()
  const sharer: Block<ShareUserData | undefined> = blockMixin(
    async () => (sharer.status === 'ready' ? sharer.data : loadSharer(host)),
    { failed: '' },
  )
  onLoad(sharer.load)
  return sharer
}

type Priced = Partial<Record<'id' | 'zj' | 'dj', unknown>>

/** Makes the pages below refetch their lists when one of them shows the record with another price. */
function checkListedPrices(record: Priced, host: Page) {
  const differs = (one: unknown, other = one) => one !== undefined && !Object.is(Number(one), Number(other))
  const isOld = ({ id, zj, dj }: Priced) => id === record.id && (differs(zj, record.zj) || differs(dj, record.dj))
  for (const page of stack.value)
    for (const { list } of listsOfPage.get(page) ?? []) page.isStale ||= page !== host && (list as Priced[]).some(isOld)
}

/** Makes a page the page of one record. The page's `own` fields and hooks win over the behaviour's. */
export function detailMixin<Detail extends { id?: unknown; title?: unknown }>(
  own: Partial<DetailPage<Detail>> & Pick<DetailPage<Detail>, 'loadFun'>,
): DetailPage<Detail> {
  const host = usePage()
  const sharer = usePageSharer()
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
    (detail) => detail.id && checkListedPrices(detail, host),
  )

  const load = () => state.loadFun(recordQuery())

  /** The record is gone, and the pages below may still list it. */
  function close() {
    Object.assign(state, { detail: {}, show: false, loadingStatus: 'no' })
    for (const page of stack.value) page.isStale ||= page !== host
  }

  async function refetch() {
    const isNewest = latestOnly(fields)
    const { data } = await load().catch((reason: unknown) => {
      if (isGone(reason)) close()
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
      if (isGone(reason)) return close()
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
    if (!Object.keys(state.options).length) state.options = query
    return state.detailData()
  })

  return state
}

/** For a page without `detailMixin`: the sharer that its query names, and no other. */
export function useSharer() {
  const host = usePage()
  return sideLoad(async () => ({ data: host.query.share_from ? await loadSharer(host) : undefined }), { failed: '' })
}
