/*
 * Builds cards and pages for homes and commercial listings, for sale or for rent. `listingCard` is
 * the common path: it removes private fields, adds the titles of option keys and hides phone
 * numbers reserved for members. `listingPage` extends that card, so the same rules hold there.
 * Which option sets supply the titles depends on both the market and the kind of listing, which
 * `sourcesOf` resolves.
 */
import type { RentRecord, SaleRecord } from '@/api/records/listing'
import { communities } from '../city/communities'
import { kindOf, type CommercialKind, type Listing, type Market } from '../city/listings'
import { isBookmarked } from '../city/marks'
import type { Context, Sent } from '../core'
import { setting } from '../settings'
import { titleOf, type CategoryName } from '../settings/categories'
import { communityCard } from './communities'
import { personOf } from './people'
import { labels, placeTitles, roomTitles, titles } from './titles'

/**
 * Maps a listing's field to the name of the option set that explains its keys. Fields that a kind
 * doesn't use are left out.
 */
type Sources = Partial<Record<'fwpt' | 'feature' | 'shop_type' | 'special_label' | 'structure', CategoryName>>

/** Returns the option sets of those fields for which they depend on the kind of listing. */
function sourcesOf(listing: Listing, market: Market): Sources {
  const isSale = market === 'sales'
  const kind = kindOf(listing)
  // Dwellings return early, which narrows `kind` to the commercial kinds. The record below must
  // then have an entry for each of them, so a new kind fails type checking until it is added.
  if (kind === 'dwelling') return { fwpt: 'fwpt', feature: isSale ? 'fyts' : 'fyts_rent' }
  const byKind: Record<CommercialKind, Sources> = {
    office: { shop_type: 'office_type', fwpt: 'office_fwpt', special_label: 'office_ts' },
    shop: { shop_type: 'shop_type', fwpt: 'shop_fwpt', special_label: isSale ? 'shop_ts' : 'rent_shop_ts' },
    land: { special_label: 'special_label' },
    parking: { shop_type: 'carport_type' },
    plant: { shop_type: 'plant_type', fwpt: 'plant_fwpt', special_label: 'plant_ts', structure: 'plant_structure' },
    warehouse: {
      shop_type: 'warehouse_type',
      fwpt: 'fwpt',
      special_label: 'warehouse_feature',
      structure: 'warehouse_structure',
    },
  }
  // For commercial listings, `feature` depends on the market alone. A shop for rent thus gets
  // `shop_type`, `shop_fwpt`, `rent_shop_ts` and `business_rent_feature`.
  return { ...byKind[kind], feature: isSale ? 'business_sale_feature' : 'business_rent_feature' }
}

/** Returns the titles of all option keys in a listing. */
export const listingTitles = (listing: Listing, market: Market) => ({
  ...placeTitles(listing),
  ...roomTitles(listing),
  ...titles(listing, {
    cate_type: market === 'sales' ? 'cate_status_sale' : 'rent_cate_type',
    cx: 'cx',
    zxcd: 'zxcd',
    fl: 'fl',
    fwjg: 'fwjg',
    zlfs: 'zlfs',
    fkfs: 'rent_fkfs',
    zj_unit: 'zj_unit',
    mj_unit: 'mj_unit',
    office_level: 'xieziloujibie',
    land_use: 'land_use',
    land_source: 'land_source',
    land_status: 'land_status',
    fire_rating: 'fire_rating',
    plant_new_old: 'plant_new_old',
  }),
  ...labels(listing, {
    ...sourcesOf(listing, market),
    arch: 'jianzhuleixing',
    tradeal: 'jyqs',
    shop_hy: 'shop_hy',
    traffic_crowd: 'traffic_crowd',
    floor_material: 'floor_material',
    unload: 'unload',
    unload_device: 'unload_device',
  }),
})

/** The fields by which lists of listings can be filtered, besides the location. */
export const LISTING_FILTERS = [
  'id',
  'title',
  'user_id',
  'community_id',
  'cate_type',
  'flow_type',
  'shop_type',
  'land_use',
  'map',
  'zj',
  'dj',
  'mj',
  'shi',
  'cx',
  'zxcd',
  'fl',
  'zlfs',
  'feature',
] as const

/** Whether only VIP members see a listing's phone number: it is a personal listing, and the site sells memberships. */
export const isForVips = (context: Context, listing: Listing) =>
  Number(listing.property_type) === 2 && Number(setting(context, 'payment.vip_pay_switch')) === 1

/** Returns the card of a listing for public lists. */
export function listingCard(market: Market, listing: Listing, context: Context): Sent<SaleRecord & RentRecord> {
  // Everything left in `open` is spread into the public card, so a further private field has to be
  // taken out here as well.
  const { fd_name: _name, fd_phone: _phone, fd_note: _note, ...open } = listing
  const titled = listingTitles(listing, market)
  const user = personOf(context, listing.user_id)
  // Either `false`, whose spread adds nothing, or an empty phone number. It is applied to the
  // listing and to its user, because the user's number would otherwise still be in the card.
  const hidden = isForVips(context, listing) && { phone: '' }
  // The order matters: `hidden` must follow `open` to overwrite the phone number. `shop_type`
  // always becomes an array: a missing value gives an empty one, a single key an array of one, and
  // an array stays flat. `special_label` carries the titles instead of the keys.
  return {
    ...open,
    ...titled,
    ...hidden,
    thumb: listing.thumb || (listing.tujis?.[0]?.thumb ?? ''),
    shop_type: [listing.shop_type ?? []].flat(),
    special_label: titled.special_label_title,
    room_type: titleOf('room_type', listing.room_type),
    user: user && { ...user, ...hidden },
  }
}

/**
 * Fixes the market, which leaves a function of row and context like the other cards.
 */
export const saleCard = (listing: Listing, context: Context): Sent<SaleRecord> => listingCard('sales', listing, context)
export const rentCard = (listing: Listing, context: Context): Sent<RentRecord> => listingCard('rents', listing, context)

export function listingPage(market: Market, listing: Listing, context: Context): Sent<SaleRecord & RentRecord> {
  // A listing need not belong to a known community; the page then has null.
  const community = communities.find(context, listing.community_id)
  return {
    ...listingCard(market, listing, context),
    community: community ? communityCard(community, context) : null,
    is_bookmark: isBookmarked(context, market, listing.id),
  }
}
