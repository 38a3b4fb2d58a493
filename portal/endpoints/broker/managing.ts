/** Manages published listings: taking them offline, deals, free promotions, the fee of a draft, and deletion. */

import type { QuotaKind } from '@/api/records/broker'
import { markets, whyNotOffered, type Listing, type Market } from '../../city/listings'
import { daysAgo, mine, refuse, refuseFor, remove, reply, type Context, type Endpoints, type Handler } from '../../core'
import { baseFee, publishingFee, top } from '../../office/goods'
import { allowance, FREE_USES } from '../../office/quotas'
import { inBothMarkets } from '../shared/taking'

/**
 * Someone else's listing is refused just like a missing one. The result is the stored row, so
 * assigning to it changes the portal's data.
 */
const ownListing = (context: Context, market: Market, id: unknown) =>
  markets[market].get(context, id, (listing) => mine(listing, context))

/**
 * Wraps a function that computes changes into a handler for the user's own listing. The changes
 * are computed completely before they are assigned, so a refusal inside the function leaves the
 * listing as it was.
 */
const change =
  (market: Market, changes: (listing: Listing, context: Context) => Partial<Listing>): Handler =>
  (context) => {
    const listing = ownListing(context, market, context.body.id)
    Object.assign(listing, changes(listing, context))
    return reply({ message: '操作成功' })
  }

/** Takes a listing offline or puts it online again. A sold listing is then on offer again. */
function shelve(listing: Listing, context: Context, market: Market) {
  // Zero, an empty value and a missing one all take the listing offline. Only is_valid changes; a
  // draft stays a draft and a deal keeps its date.
  if (!Number(context.body.value)) return { is_valid: 0 }
  const changes = { is_draft: 0, is_valid: 1, date_deal: '' }
  // Tests the listing as it would be after the change, because the stored one may still be offline
  // or sold. It runs before the quota is touched, so a refused listing costs nothing.
  refuseFor(whyNotOffered({ ...listing, ...changes }))
  // Only the first release of a draft uses up a publication. Putting a published listing back
  // online is free.
  if (listing.is_draft) {
    const { left, spend } = allowance(context, context.me(), market, 'publish')
    if (left < 1) refuse('请先付费发布')
    spend()
  }
  return changes
}

/**
 * Spends one free use of the given kind and then applies the promotion. Both refusals come before
 * spend, so a listing that is not on offer, or an empty quota, costs no use.
 */
const promote = (market: Market, type: QuotaKind, changes: (listing: Listing) => Partial<Listing>) =>
  change(market, (listing, context) => {
    const { left, spend } = allowance(context, context.me(), market, type)
    refuseFor(whyNotOffered(listing))
    if (left < 1) refuse('免费次数已用完')
    spend()
    return changes(listing)
  })

export const managing: Endpoints = {
  ...inBothMarkets((path, market) => ({
    [`POST admin/${path}/valid`]: change(market, (listing, context) => shelve(listing, context, market)),
    [`POST admin/${path}/deal`]: change(market, (_, { body }) => ({ date_deal: Number(body.value) ? daysAgo(0) : '' })),
    [`POST admin/${path}/refresh`]: promote(market, 'refresh', () => ({ date_refresh: daysAgo(0) })),
    [`POST admin/${path}/top`]: promote(market, 'top', (listing) => top(listing, 1)),
    [`POST admin/${path}/delete`]: remove(markets[market], { where: mine }),
  })),

  'GET resource/num': (context) => ({
    num: allowance(context, context.me(), context.query.object_type, context.query.type as QuotaKind).left,
  }),

  'GET admin/main/financial'(context) {
    // The response uses the singular path in its keys, while the quota is looked up by the market:
    // the kind "refresh" gives sale_refresh from "sales" and rent_refresh from "rents".
    const counts = Object.entries({ sale: 'sales', rent: 'rents' }).flatMap(([path, market]) =>
      (Object.keys(FREE_USES) as QuotaKind[]).map((kind) => [
        `${path}_${kind}`,
        allowance(context, context.me(), market, kind).left,
      ]),
    )
    return { ...Object.fromEntries(counts), adviser_trend_publish: 30 }
  },

  'POST admin/fee/publish/get'(context) {
    const { object_type, object_id } = context.body
    const listing = ownListing(context, object_type === 'rents' ? 'rents' : 'sales', object_id)
    const { title, top_goods_id, refresh_goods_id } = listing
    // With no publications left the price starts from the base fee and the flag in the answer is
    // 1. With two left it starts from 0, and the flag is 0.
    const isBeyondQuota = allowance(context, context.me(), object_type, 'publish').left < 1
    const price = publishingFee(context, isBeyondQuota ? baseFee(context.me(), object_type) : 0, listing)
    return { title, price, top_goods_id, refresh_goods_id, is_publish_count_limit: Number(isBeyondQuota) }
  },
}
