/** What the posters of a broker's and an adviser's shop are made from. */
import { api } from '@/api'
import type { HouseRecord } from '@/api/records/house'
import type { ListingType } from '@/api/records/listing'
import type { ShopRecord } from '@/api/records/person'
import type { PosterParams } from '@/components/v-poster/poster-params'
import { setShareMessage, type Shareable } from '@/utils'
import { housePrice } from '@/utils/house'
import { detailInfoListData, type Listing } from '@/utils/listing'
import type { Personal } from './kinds'

const picturesOf = ({ thumb, dzsp }: { thumb?: string; dzsp?: string }) =>
  [thumb, dzsp].flatMap((thumb) => (thumb ? { thumb } : []))

export const ownPoster = (shop: ShopRecord, { posterFigures }: Personal): PosterParams => ({
  title: `${shop.nickname ?? ''}的店铺`,
  address: shop.dpgg,
  priceData: posterFigures.map(({ title, field, unit }) => ({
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

export function projectPoster(house: HouseRecord): PosterParams {
  const { amount, unit } = housePrice(house)
  const area = [house.min_mj, house.max_mj].filter(Boolean).join('-')
  return {
    title: house.title,
    address: house.address,
    priceData: [
      { title: house.dj_type_title || '参考价格', value: amount, unit },
      { title: '户型面积', value: area || '-', unit: area && '㎡' },
      { title: '销售状态', value: house.cate_status_title },
    ],
    tujis: picturesOf(house),
  }
}

/** Adds the shop's owner, and the QR code that leads to their page. */
export async function signed(poster: PosterParams, shop: ShopRecord, shared: Shareable): Promise<PosterParams> {
  const { data } = await api.getQrcode({ path: setShareMessage(shared) })
  const { nickname, name, avatar, phone, role_title } = shop
  return { ...poster, title: poster.title || role_title, name: nickname || name, avatar, phone, qr_code: data.qrcode }
}
