/** Converts records of each kind to rows for the panel of the map search. */
import type { HouseRecord } from '@/api/records/house'
import type { ListingType, RentRecord, SaleRecord } from '@/api/records/listing'
import type { SchoolRecord } from '@/api/records/school'
import type { Location } from '@/runtime'
import { marks, tag, tagsOf, type CardFace } from '@/utils/card-face'
import { joinRooms, type Listing } from '@/utils/listing'
import {
  builtArea,
  housePrice,
  inTwoSigns,
  inWords,
  listingArea,
  listingPrice,
  listingUnitPrice,
  type Quantity,
} from '@/utils/presenters'

export interface PanelRow extends CardFace {
  url: Location
  price?: Quantity
  /** A text after the price, or instead of it. */
  note?: string
}

/**
 * Only the title of each label is passed on, so whatever else `tagsOf` returns for it is dropped.
 * `houseRow` spreads `tagsOf` directly for `tslp_title`, where that should stay.
 */
const plain = (labels: unknown) => tagsOf(labels).flatMap(({ title }) => tag(title))

export function houseRow(house: HouseRecord): PanelRow {
  // `Number` matters for the counts: the string "0" is truthy, but 0 and the NaN of a missing
  // count are both falsy. An empty address is replaced by the placeholder as well, because of
  // `||`.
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
    note: builtArea(house),
  }
}

/**
 * Builds what sale and rent rows share; `market` selects the price and the unit price. Callers
 * must add `url` and `tags` to complete a `PanelRow`. Empty facts are removed before joining, so a
 * listing without a community name doesn't start with a separator.
 */
const listingRow = (listing: Listing, market: ListingType) => ({
  title: listing.title,
  thumb: listing.thumb,
  media: marks({ iconbofang: listing.code_video || listing.up_video, iconquanjing: listing.code_vr }),
  facts: [listing.community_title, joinRooms(listing, 'shi', 'ting'), inTwoSigns(inWords(listingArea(listing, '')))]
    .filter(Boolean)
    .join('　'),
  price: listingPrice(listing, market),
  note: inTwoSigns(inWords(listingUnitPrice(listing, market, ''))),
})

/**
 * The colour of the first tag comes with the record, whereas `rentRow` always uses the brand
 * colour.
 */
export const saleRow = (sale: SaleRecord & { cate_status_color?: string }): PanelRow => ({
  ...listingRow(sale, 'sales'),
  url: { name: 'saleDetail', query: { id: sale.id } },
  tags: [...tag(sale.zxcd_title, sale.cate_status_color), ...plain(sale.feature_title)],
})

export const rentRow = (rent: RentRecord): PanelRow => ({
  ...listingRow(rent, 'rents'),
  url: { name: 'rentDetail', query: { id: rent.id } },
  tags: [...tag(rent.zlfs_title, 'var(--brand)'), ...plain(rent.feature_title)],
})

/**
 * A school has no price, so its address in `note` stands alone. The last titles go through an
 * arrow function because `flatMap(tag)` would also pass the index, as the colour.
 */
export const schoolRow = (school: SchoolRecord): PanelRow => ({
  url: { name: 'saleSchoolDetail', query: { id: school.id } },
  title: school.title,
  thumb: school.thumb,
  facts: `附近小区(${school.community_count ?? 0}个)　附近楼盘(${school.house_count ?? 0}个)`,
  note: school.address || '未更新',
  tags: [
    ...tag(school.jibie_title, 'var(--brand)'),
    ...[school.region_title, school.leibie_title, school.school_type_title].flatMap((title) => tag(title)),
  ],
})
