/*
 * Fills the spaces on a community's pages. `inCommunity` finds the community that the request
 * names and passes it to a callback, which collects that community's photos, videos, listings,
 * reviews or questions and turns them into cards where needed. `offered` makes such a callback for
 * either market.
 */
import { commentCard, questionCard, readableOn } from '../answers/content'
import { listingCard } from '../answers/listings'
import { communityPhotosOf, videosOf } from '../city/albums'
import { cases } from '../city/cases'
import { communities, type Community } from '../city/communities'
import { isOnOffer, markets, type Market } from '../city/listings'
import { questions } from '../city/questions-and-comments'
import type { Context, Space } from '../core'

/**
 * The callback runs only with a community that was found, so it needs no check of its own.
 */
const inCommunity = (
  uid: string,
  title: string,
  items: (community: Community, context: Context) => object[],
): Space => ({
  uid,
  title,
  items(context) {
    const community = communities.find(context, context.query.inner_object_id)
    // An unknown id gives an empty list, and so does the community `bare`, even where general
    // questions would otherwise appear.
    return community && community.id !== cases.community.bare ? items(community, context) : []
  },
})

/**
 * Filters before it cuts, so listings that are not on offer take none of the three places.
 * `Number` is needed because the strict comparison would never match an id held as a string.
 */
const offered = (market: Market) => (community: Community, context: Context) =>
  markets[market]
    .all(context)
    .filter((listing) => Number(listing.community_id) === community.id && isOnOffer(listing))
    .slice(0, 3)
    .map((listing) => listingCard(market, listing, context))

/** General questions about buying, selling and renting. */
const GENERAL_QUESTIONS = [3, 5, 9, 10]

/** The editors' content on the pages of a community. */
export const communityContent = [
  inCommunity('space_cd_1606384666', '小区图片', (community) =>
    communityPhotosOf(community)
      .slice(0, 6)
      .map((photo) => ({ ...photo, thumb: photo.image_url, object_id: photo.id })),
  ),
  inCommunity('space_cd_1606439642', '小区视频', (community) => videosOf(community, community.id % 2)),
  inCommunity('space_cd_1606439840', '在售房源', offered('sales')),
  inCommunity('space_cd_1606439879', '在租房源', offered('rents')),
  inCommunity('space_cd_1606439673', '小区点评', ({ id }, context) =>
    readableOn(context, 'communities', id).map((review) => commentCard(review, context)),
  ),
  inCommunity('space_cd_1609232371', '小区问答', (community, context) =>
    questions
      .all(context)
      .filter(({ id, community_id }) => community_id === community.id || GENERAL_QUESTIONS.includes(id))
      .map((question) => questionCard(question, context)),
  ),
]
