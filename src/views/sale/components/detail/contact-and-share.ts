/** The data that a listing's page passes to the contact card, the gallery and the share sheet. */
import type { ShareUserData } from '@/api/records/user'
import type { MiddlemanData } from '@/components/v-broker-detail/v-broker-detail.vue'
import { floorCalculation, phrase } from '@/utils'
import { housePhone } from '@/utils/house'
import { categoryOf, detailInfoListData, joinRooms, roomText, type Listing } from '@/utils/listing'
import { listingCard } from '@/utils/listing-chat-card'
import { inWords, listingArea } from '@/utils/presenters'
import type { ListingKind } from './kinds'

/** Returns the contact of a listing: the user who has shared it, otherwise its publisher. */
export function returnMiddlemanData(listing: Listing, { market }: ListingKind, sharer?: ShareUserData) {
  const { id, title, phone, xingming, property_type } = listing
  // The empty object stands in when there is neither a sharer nor a user, so that
  // `user.account_type_key` can still be read below.
  const user: NonNullable<MiddlemanData['user']> = sharer ?? listing.user ?? {}
  // A sharer takes over the whole contact: the target becomes that user, with their phone and
  // nickname, and `share_from` records their id. Without a sharer the target is the listing
  // itself, for example `sales` with the listing's id, and it carries the listing's own phone and
  // name.
  const target = sharer
    ? {
        object_type: 'users',
        object_id: sharer.id,
        phone: sharer.phone,
        xingming: sharer.nickname,
        title,
        share_from: sharer.id,
      }
    : { object_type: market, object_id: id, phone, xingming, property_type }
  return {
    ...target,
    user,
    fyData: { fyData: listingCard(listing, market) },
    be_entrust_id: (user.account_type_key === 'agent' && user.id) || 0,
  }
}

export type Contact = ReturnType<typeof returnMiddlemanData>

/**
 * `tujis` is handed on as it is and can be undefined here, whereas `sharingOf` replaces a missing
 * value with an empty list.
 */
export const mediaOf = ({ title, up_video, code_video, code_vr, tujis }: Listing) => ({
  video: { url: up_video, code: code_video, name: phrase`${title}视频` },
  pano: { url: code_vr, name: phrase`${title}全景` },
  picArray: tujis,
})

export function sharingOf(listing: Listing, kind: ListingKind) {
  const { title, thumb, seo_title, seo_description } = listing
  // For other categories the fallbacks below become `false`, which drops the line. A shop without
  // a community therefore says 待定, while a plot of land has no 小区 line.
  const isBuilt = ['dwelling', 'office', 'shop'].includes(categoryOf(listing, kind.market))
  // The keys are the labels of the copied text, and their order is its order. A sale puts two
  // price lines in the middle, a rental one.
  const lines = {
    小区: listing.community_title || (isBuilt && '待定'),
    户型: joinRooms(listing, 'shi', 'wei', 'ting', 'chu'),
    面积: inWords(listingArea(listing)),
    ...kind.prices(listing),
    类型: listing.cate_type_title || '待定',
    楼层: floorCalculation(listing) || (isBuilt && '未更新'),
    电话: housePhone(listing).shown || '暂无数据',
  }
  return {
    shareData: { title: seo_title || title, desc: seo_description || roomText(listing), thumb },
    copyData: {
      title,
      // Omit empty values. For example, land has neither rooms nor floors.
      lineData: Object.entries(lines).flatMap(([linetext, value]) => (value ? { linetext, title: value } : [])),
    },
    posterParams: { title, priceData: detailInfoListData(listing, kind.market), tujis: listing.tujis ?? [] },
  }
}
