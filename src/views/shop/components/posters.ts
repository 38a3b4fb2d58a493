/** The data for the posters of a broker's or an adviser's shop. */
import { api } from '@/api'
import type { HouseRecord } from '@/api/records/house'
import type { ListingType } from '@/api/records/listing'
import type { ShopRecord } from '@/api/records/person'
import type { PosterParams } from '@/components/v-poster/poster-params'
import { setShareMessage, type Shareable } from '@/utils'
import { posterFigures } from '@/utils/house'
import { detailInfoListData, type Listing } from '@/utils/listing'
import type { Personal } from './kinds'

/**
 * Puts `thumb` first and `dzsp` second, both wrapped under the key `thumb`. A missing or empty
 * field gives no entry, so a record with neither yields an empty list.
 */
const picturesOf = ({ thumb, dzsp }: { thumb?: string; dzsp?: string }) =>
  [thumb, dzsp].flatMap((thumb) => (thumb ? { thumb } : []))

/**
 * A field that is missing or empty becomes 0, and the unit is dropped unless the value converts to
 * a nonzero number. So '12' keeps its unit, while 0 stands alone.
 */
export const ownPoster = (shop: ShopRecord, personal: Personal): PosterParams => ({
  title: `${shop.nickname ?? ''}的店铺`,
  address: shop.dpgg,
  priceData: personal.posterFigures.map(({ title, field, unit }) => ({
    title,
    value: shop[field] || 0,
    unit: Number(shop[field]) ? unit : '',
  })),
})

export const listingPoster = (listing: Listing, market: ListingType): PosterParams => ({
  title: listing.title,
  priceData: detailInfoListData(listing, market),
  tujis: picturesOf(listing),
})

export const projectPoster = (house: HouseRecord): PosterParams => ({
  title: house.title,
  address: house.address,
  priceData: posterFigures(house),
  tujis: picturesOf(house),
})

/** Adds the shop's owner to a poster, and a QR code that opens their page. */
export async function signed(poster: PosterParams, shop: ShopRecord, shared: Shareable): Promise<PosterParams> {
  // The poster waits for the QR code, so if this request rejects, `signed` rejects too and there
  // is no poster.
  const { data } = await api.getQrcode({ path: setShareMessage(shared) })
  const { nickname, name, avatar, phone, role_title } = shop
  // The spread comes first, so the owner's fields win over fields of the same name in `poster`.
  return { ...poster, title: poster.title || role_title, name: nickname || name, avatar, phone, qr_code: data.qrcode }
}
