import { reactive } from 'vue'
import { api, resumable, type DetailLoader } from '@/api'
import type { DetailStateRecord } from '@/api/loaders'
import type { ShareUserData } from '@/api/records/user'
import { onLoad, usePage, type Page, type Query } from '@/runtime'
import { useSharerStore } from '@/store'
import { apiFunction } from './api-function'
import { sideLoad } from './block'

export interface DetailPage<Detail> extends DetailStateRecord<Detail> {
  /** The API function to load with, instead of the one named after the route. The type of the record follows from it. */
  loadFun?: DetailLoader<Detail>
  /** Who shared the page; they stand as its contact. */
  shareUserData?: ShareUserData
  /** Called with the page's query before the first load. */
  beforeLoad?(query: Query): void
  /** Called when a record has loaded. */
  detailBack?(): void
  detailData(): Promise<void>
}

/**
 * The sharer named in a page's query, else the app-wide one. Nothing when they cannot be loaded. Where the site allows
 * it, whoever shared a link stays the contact on the pages that follow.
 */
export async function loadSharer(host: Page): Promise<ShareUserData | undefined> {
  const sharers = useSharerStore()
  const { share_from, spm = '', user_id } = host.query
  if (!share_from) return sharers.getShareUserData
  const user = (await resumable(host, () => api.getShareUser(share_from)).catch(() => undefined))?.data
  if (!user?.id) return undefined

  const sharer = { ...user, share_from: user.id, spm }
  // The cards of a broker's own list name the broker too, though nobody has shared them.
  const isOwnCard = user_id === share_from && !spm
  if (!isOwnCard) sharers.updateShareUserData(sharer)
  return sharer
}

/** Makes a page the page of one record. The page's `own` fields and hooks win over the behaviour's. */
export function detailMixin<Detail extends { id?: unknown }>(
  own: Partial<DetailPage<Detail>> = {},
): DetailPage<Detail> {
  const host = usePage()
  const fields: DetailPage<Detail> = {
    host,
    detail: {} as Detail,
    show: false,
    loadingStatus: '',
    id: 0,
    options: {},
    setTitle: true,

    async detailData() {
      await (state.loadFun ?? apiFunction('detail', host))(state)
      if (state.detail.id) state.detailBack?.()
    },

    ...own,
  }
  const state = reactive(fields) as unknown as DetailPage<Detail>

  onLoad((query) => {
    void loadSharer(host).then((sharer) => (state.shareUserData = sharer))
    state.beforeLoad?.(query)
    if (!Object.keys(state.options).length) state.options = query
    return state.detailData()
  })

  return state
}

/** For a page without `detailMixin`: the sharer that its query names, and no other. */
export function useSharer() {
  const host = usePage()
  return sideLoad(async () => ({ data: host.query.share_from ? await loadSharer(host) : undefined }))
}
