import type { ListingRecord } from '@/api/records/listing'
import { factLine, marks, tag, tagsOf, type CardFace } from './card-face'
import { joinRooms, whyGone } from './listing'
import { inWords, listingArea } from './presenters'
import { isLaterThanNow } from './time'

/** Returns the content of the card for a resale or rental listing. */
export function listingFace(listing: ListingRecord): CardFace {
  const isLand = ['sale_tudi', 'rent_tudi'].includes(listing.cate_type ?? '')
  const rooms = !isLand && joinRooms(listing, 'shi', 'ting')
  return {
    title: listing.title,
    thumb: listing.thumb,
    red: isLaterThanNow(listing.date_red),
    recommended: isLaterThanNow(listing.date_recommend),
    // Any date means that the listing is pinned, because the server clears the date when the paid time ends.
    pinned: !!listing.date_top,
    media: marks({
      'icon-2-tupian': listing.tujis?.length,
      'icon-2-shipin': listing.code_video || listing.up_video,
      'icon-2-quanjing': listing.code_vr,
    }),
    status: tag(whyGone(listing), 'var(--text-soft)')[0],
    facts: factLine(rooms, inWords(listingArea(listing)), listing.community_title),
    tags: [
      ...tag(listing.cate_type_title, 'var(--brand)'),
      ...tag(listing.region && listing.region_title),
      ...tag(listing.cate_line && listing.cate_line_title),
      ...tagsOf(listing.shop_type_title),
      ...tagsOf(listing.feature && listing.feature_title),
      ...tagsOf(listing.special_label),
    ],
  }
}
