/** The lists from which users select a record for a poster, and the poster's data for that record. */
import { api, type Id, type ListLoader, type Params } from '@/api'
import type { HouseRecord } from '@/api/records/house'
import type { ListingType } from '@/api/records/listing'
import type { PosterParams } from '@/components/v-poster/poster-params'
import { useUsersStore } from '@/store'
import { posterFigures } from '@/utils/house'
import { detailInfoListData, type Listing } from '@/utils/listing'
import { markets } from '@/utils/market'

export type Pickable = HouseRecord & Listing

export interface Picker {
  loadFun: ListLoader<unknown>
  /**
   * Gets the user's id, which the lists of own listings need as a filter; the favourites ignore
   * it.
   */
  params?(me: Id): Params
  /** The market of the listings. Without it, the rows are projects. */
  market?: ListingType
}

/**
 * `satisfies` checks each entry but keeps the literal keys, from which `PickerType` is derived. An
 * annotation as `Record<string, Picker>` would widen that type to `string`.
 */
export const pickers = {
  sale: { loadFun: api.getSaleList, params: (user_id) => ({ user_id }), market: 'sales' },
  rent: { loadFun: api.getRentList, params: (user_id) => ({ user_id }), market: 'rents' },
  house: { loadFun: api.getMainAdviserHousein },
  sales: { loadFun: api.getMainApplyCollect, params: () => ({ type: 'sales' }), market: 'sales' },
  rents: { loadFun: api.getMainApplyCollect, params: () => ({ type: 'rents' }), market: 'rents' },
} satisfies Record<string, Picker>

export type PickerType = keyof typeof pickers

/**
 * Project pictures take this extra request, whereas a listing brings its own in `tujis`.
 */
async function projectPictures(id: Id) {
  const { data } = await api.getPushInner({ space_uid: 'czglg_ifk_5188653168', inner_object_id: id })
  return data?.data
}

/**
 * The market decides the path in the QR code, the source of the pictures and the figures. Without
 * one, row 12 shared by user 7 gives `/house/detail?id=12&share_from=7`.
 */
export async function posterOf(row: Pickable, { market }: Picker): Promise<PosterParams> {
  const { id, nickname, avatar, phone, agency_name } = useUsersStore().getUserinfo ?? {}
  // Both requests run at the same time; if either rejects, so does the whole poster.
  const [code, tujis] = await Promise.all([
    api.getQrcode({ path: `/${market ? markets[market].key : 'house'}/detail?id=${row.id}&share_from=${id}` }),
    market ? row.tujis : projectPictures(row.id),
  ])
  return {
    title: row.title,
    name: nickname,
    avatar: avatar || row.thumb,
    phone,
    company: agency_name,
    qr_code: code.data.qrcode,
    priceData: market ? detailInfoListData(row, market) : posterFigures(row, '参考均价'),
    tujis,
  }
}
