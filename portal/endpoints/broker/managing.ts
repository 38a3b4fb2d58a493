/** What a publisher does with a listing afterwards: shelf, deal, free promotions, the fee of a draft, deleting. */

import type { QuotaKind } from '@/api/records/broker'
import { isOnOffer, markets, type Listing, type Market } from '../../city/listings'
import { daysAgo, inDays, mine, refuse, remove, reply, type Context, type Endpoints, type Handler } from '../../core'
import { baseFee, publishingFee } from '../../office/goods'
import { allowance, FREE_USES } from '../../office/quotas'
import { inBothMarkets } from '../shared/taking'

const ownListing = (context: Context, market: Market, id: unknown) =>
  markets[market].get(context, id, (listing) => mine(listing, context))

const change =
  (market: Market, changes: (listing: Listing, context: Context) => Partial<Listing>): Handler =>
  (context) => {
    const listing = ownListing(context, market, context.body.id)
    Object.assign(listing, changes(listing, context))
    return reply({ message: '操作成功' })
  }

const promote = (market: Market, type: QuotaKind, changes: () => Partial<Listing>) =>
  change(market, (listing, context) => {
    const { left, spend } = allowance(context, context.me(), market, type)
    if (!isOnOffer(listing)) refuse('房源未上架或已成交')
    if (left < 1) refuse('免费次数已用完')
    spend()
    return changes()
  })

export const managing: Endpoints = {
  ...inBothMarkets((path, market) => ({
    [`POST admin/${path}/valid`]: change(market, ({ is_draft }, context) => {
      const { left, spend } = allowance(context, context.me(), market, 'publish')
      if (is_draft && left < 1) refuse('请先付费发布')
      if (is_draft) spend()
      return { is_draft: 0, is_valid: Number(context.body.value) }
    }),
    [`POST admin/${path}/deal`]: change(market, (_, { body }) => ({ date_deal: Number(body.value) ? daysAgo(0) : '' })),
    [`POST admin/${path}/refresh`]: promote(market, 'refresh', () => ({ date_refresh: daysAgo(0) })),
    [`POST admin/${path}/top`]: promote(market, 'top', () => ({ date_top: inDays(1), topped_at: Date.now() })),
    [`POST admin/${path}/delete`]: remove(markets[market], { where: mine }),
  })),

  'GET resource/num': (context) => ({
    num: allowance(context, context.me(), context.query.object_type, context.query.type as QuotaKind).left,
  }),

  'GET admin/main/financial'(context) {
    const counts = Object.entries({ sale: 'sales', rent: 'rents' }).flatMap(([path, market]) =>
      (Object.keys(FREE_USES) as QuotaKind[]).map((kind) => [
        `${path}_${kind}`,
        allowance(context, context.me(), market, kind).left,
      ]),
    )
    return { ...Object.fromEntries(counts), adviser_trend_publish: 30 }
  },

  'GET admin/fee/publish/get-by-type': ({ me, query }) => ({ price: baseFee(me(), query.object_type) }),

  'POST admin/fee/publish/get'(context) {
    const { object_type, object_id } = context.body
    const listing = ownListing(context, object_type === 'rents' ? 'rents' : 'sales', object_id)
    const { title, top_goods_id, refresh_goods_id } = listing
    const isBeyondQuota = allowance(context, context.me(), object_type, 'publish').left < 1
    const price = publishingFee(context, isBeyondQuota ? baseFee(context.me(), object_type) : 0, listing)
    return { title, price, top_goods_id, refresh_goods_id, is_publish_count_limit: Number(isBeyondQuota) }
  },
}
