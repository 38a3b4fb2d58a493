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
  /** The API function that loads the record. It defines the record's type. */
  loadFun: DetailLoader<Detail>
  /** Empty while `show` is false. */
  detail: Detail
  show: boolean
  loadingStatus: LoadingStatus
  /** The record's id. With 0, `options` and the page's query are sent instead. */
  id: Id
  options: Params
  /** Use the record's `title` as the page title, or the text that this function returns. */
  setTitle: boolean | ((detail: Detail) => string | undefined)
  /** A load of content above the record. The record waits up to a second for it, to avoid a layout shift. */
  above?: Promise<unknown>
  /** The user who has shared the page. They are shown as its contact. */
  readonly shareUserData?: ShareUserData
  /** True while the sharer is being loaded. */
  readonly awaitsSharer: boolean
  /** Called with the page's query before the first load. */
  beforeLoad?(query: Query): void
  /** Called when a record has loaded. */
  detailBack?(): void
  /** Loads the record, or continues when the user returns. Never rejects: `loadingStatus` has the outcome. */
  detailData(): Promise<void>
  /** Replaces the record in place. Rejects if the request fails. */
  refetch(): Promise<void>
}

/**
 * Loads the sharer from the page's query, or returns the one of an earlier page. If the site allows it, a sharer stays
 * the contact on the pages that follow.
 */
async function loadSharer(host: Page): Promise<ShareUserData | undefined> {
  const sharers = useSharerStore()
  const { share_from, spm = '', user_id } = host.query
  if (!share_from) return sharers.getShareUserData
  const ask = () => resumable(host, () => api.getShareUser(share_from))
  // The sharer's account may have been deleted: then use the page's own contact. Retry any other failure once.
  const user = (await ask().catch((reason: unknown) => (isGone(reason) ? undefined : ask())))?.data
  if (!user?.id) return undefined
  // Anybody can write a link, so a member must not replace the broker or adviser as the contact.
  if (user.account_type_key === 'member' && !shareAccountTypes().includes('member')) return undefined

  const sharer = { ...user, share_from: user.id, spm }
  // Links in a broker's own shop also contain the broker's id, but nobody has shared them.
  const isOwnCard = user_id === share_from && !spm
  if (!isOwnCard) sharers.updateShareUserData(sharer)
  return sharer
}

/** Loads the sharer of this page once. Shared links that the user opens later do not replace them. */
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

/** The state and methods of a page that shows one record. The page's `own` fields and hooks override the mixin's. */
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

/** Loads the sharer from the page's query, for pages without `detailMixin`. */
export function useSharer() {
  const host = usePage()
  return sideLoad(async () => ({ data: host.query.share_from ? await loadSharer(host) : undefined }), { failed: '' })
}
