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
  /** The API function that loads the record. Its type determines the type of `detail`. */
  loadFun: DetailLoader<Detail>
  /** The record that the page shows. Until it has loaded, or if it cannot be loaded, this is an empty object. */
  detail: Detail
  show: boolean
  loadingStatus: LoadingStatus
  /**
   * The id of the record to load. If it is 0, the request has no id. It then contains the parameters in `options` and
   * those in the page's URL.
   */
  id: Id
  options: Params
  /**
   * If this is true, the page's title is the record's `title`. If it is false, the page has the default title of its
   * route. A function returns the title for the loaded record.
   */
  setTitle: boolean | ((detail: Detail) => string | undefined)
  /**
   * Resolves when the content above the record has loaded. The record stays hidden until then, but for a second at
   * most, to avoid a layout shift.
   */
  above?: Promise<unknown>
  /** The user who has shared the link to this page. The page shows them as the person to contact. */
  readonly shareUserData?: ShareUserData
  /** True while the page loads the data of its sharer: the user who has shared the link to this page. */
  readonly awaitsSharer: boolean
  /** Called with the page's query before the record loads for the first time. */
  beforeLoad?(query: Query): void
  /** Called when the page has loaded its record, but not when it later refetches the record to update it. */
  detailBack?(): void
  /**
   * Loads the record and shows the loading state meanwhile. If navigation aborts the request, loads the record when the
   * user returns. Never rejects: `loadingStatus` contains the outcome.
   */
  detailData(): Promise<void>
  /** Loads the record again while the old one stays visible. Rejects if the request fails. */
  refetch(): Promise<void>
}

/**
 * Loads the user who has shared the link to this page. If the page was not opened with a shared link, returns the user
 * whose shared link was opened last, because some sites show this user as the contact on all later pages.
 */
async function loadSharer(host: Page): Promise<ShareUserData | undefined> {
  const sharers = useSharerStore()
  const { share_from, spm = '', user_id } = host.query
  if (!share_from) return sharers.getShareUserData
  const ask = () => resumable(host, () => api.getShareUser(share_from))
  // Load the user who has shared the link, because the page shows them as the contact. If their account has been
  // deleted, the page shows its usual contact instead. If the request fails for another reason, retry it once.
  const user = (await ask().catch((reason: unknown) => (isGone(reason) ? undefined : ask())))?.data
  if (!user?.id) return undefined
  // The link to this page contains a user's id, and the page shows this user as the contact instead of the usual broker
  // or adviser. Ignore the id if it belongs to an ordinary member, because anybody can put their own id into a link.
  // Exception: some sites let members be the contact on the pages that they share.
  if (user.account_type_key === 'member' && !shareAccountTypes().includes('member')) return undefined

  const sharer = { ...user, share_from: user.id, spm }
  // A list of one broker's homes adds the broker's id to its links, both as `share_from` and as `user_id`, so that the
  // page of a home shows this broker as the contact. But nobody has shared such a link, so it has no `spm` code, and
  // later pages do not keep the broker as their contact.
  const isFromBrokersList = user_id === share_from && !spm
  if (!isFromBrokersList) sharers.updateShareUserData(sharer)
  return sharer
}

/**
 * Loads the user who has shared the link to this page. The page shows this user as the person to contact. A refetch of
 * the page keeps this user, even if the app has opened a link from another user meanwhile.
 */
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

/**
 * Looks for `record` in the lists of the other open pages. Marks a page as stale if its list shows the record with an
 * outdated price.
 */
function checkListedPrices(record: Priced, host: Page) {
  const differs = (one: unknown, other = one) => one !== undefined && !Object.is(Number(one), Number(other))
  const isOld = ({ id, zj, dj }: Priced) => id === record.id && (differs(zj, record.zj) || differs(dj, record.dj))
  for (const page of stack.value)
    for (const { list } of listsOfPage.get(page) ?? []) page.isStale ||= page !== host && (list as Priced[]).some(isOld)
}

/**
 * Creates the state and methods of a page that shows one record. `own` contains the fields and callbacks of the page,
 * which override the defaults.
 */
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

  /**
   * Called when the server reports that the record has been deleted. Removes the record from this page. Marks the other
   * open pages as stale, because their lists may still contain the record.
   */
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

/**
 * Loads the user who has shared the link to this page. Only needed on pages without `detailMixin`. If the page was not
 * opened with a shared link, the `data` of the result stays undefined.
 */
export function useSharer() {
  const host = usePage()
  return sideLoad(async () => ({ data: host.query.share_from ? await loadSharer(host) : undefined }), { failed: '' })
}
