/** How the panel of the map search shows a record of each kind. */
import type { Numeric } from '@/api'
import type { HouseRecord } from '@/api/records/house'
import type { RentRecord, SaleRecord } from '@/api/records/listing'
import type { SchoolRecord } from '@/api/records/school'
import type { Location } from '@/runtime'
import { zelDw } from '@/utils'
import { marks, tag, tagsOf, type CardFace } from '@/utils/card-face'
import { houseArea, housePrice } from '@/utils/house'
import { joinRooms } from '@/utils/listing'
import { priceOf, type Price } from '@/utils/price'

export interface PanelRow extends CardFace {
  url: Location
  price?: Price
  /** What follows the price, or stands in its place. */
  note?: string
}

const RED = '#DD2222'

const plain = (labels: unknown) => tagsOf(labels).flatMap(({ title }) => tag(title))
const measured = (value: Numeric | undefined, unit: string) => (Number(value) ? zelDw(value, unit) : '')

export function houseRow(house: HouseRecord): PanelRow {
  const area = houseArea(house)
  return {
    url: { name: 'housesDetail', query: { id: house.id } },
    title: house.title,
    thumb: house.thumb,
    media: marks({ iconbofang: Number(house.num_video), iconquanjing: Number(house.num_pano) }),
    facts: house.address || '未更新',
    tags: [
      ...tag(house.cate_status_title, house.cate_status_color),
      ...plain(house.cate_type_title),
      ...tagsOf(house.tslp_title),
    ],
    price: housePrice(house),
    note: area && `建面${area}`,
  }
}

const listingRow = (listing: (SaleRecord | RentRecord) & { dj?: Numeric }) => ({
  title: listing.title,
  thumb: listing.thumb,
  media: marks({ iconbofang: listing.code_video || listing.up_video, iconquanjing: listing.code_vr }),
  facts: [listing.community_title, joinRooms(listing, 'shi', 'ting'), measured(listing.mj, 'm²')]
    .filter(Boolean)
    .join('　'),
  note: measured(listing.dj, '元/m²'),
})

export const saleRow = (sale: SaleRecord & { cate_status_color?: string }): PanelRow => ({
  ...listingRow(sale),
  url: { name: 'saleDetail', query: { id: sale.id } },
  tags: [...tag(sale.zxcd_title, sale.cate_status_color), ...plain(sale.feature_title)],
  price: priceOf(sale.zj, '万', '面议'),
})

export const rentRow = (rent: RentRecord): PanelRow => ({
  ...listingRow(rent),
  url: { name: 'rentDetail', query: { id: rent.id } },
  tags: [...tag(rent.zlfs_title, RED), ...plain(rent.feature_title)],
  price: priceOf(rent.zj, rent.zj_unit_title, '面议'),
})

export const schoolRow = (school: SchoolRecord): PanelRow => ({
  url: { name: 'saleSchoolDetail', query: { id: school.id } },
  title: school.title,
  thumb: school.thumb,
  facts: `附近小区(${school.community_count ?? 0}个)　附近楼盘(${school.house_count ?? 0}个)`,
  note: school.address || '未更新',
  tags: [
    ...tag(school.jibie_title, RED),
    ...[school.region_title, school.leibie_title, school.school_type_title].flatMap((title) => tag(title)),
  ],
})
