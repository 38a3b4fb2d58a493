/** What a publisher does with a listing afterwards: shelf, deal, free promotions, the fee of a draft, deleting. */

import { isOnOffer, markets, type Listing, type Market } from '../../city/listings'
import {
  daysAgo,
  inDays,
  mine,
  refuse,
  remove,
  reply,
  state,
  type Context,
  type Endpoints,
  type Handler,
} from '../../core'
import { publishingFee } from '../../office/goods'
import { inBothMarkets } from '../shared/taking'

/** How often a user may promote for free, in each market. */
const FREE_USES: Record<string, { broker: number; member: number }> = {
  refresh: { broker: 10, member: 2 },
  top: { broker: 2, member: 0 },
}

const spent = state(() => new Map<string, number>())

function allowance(context: Context, market: unknown, type: string) {
  const { id, account_type_key } = context.me()
  const key = `${id} ${market} ${type}`
  const used = spent(context).get(key) ?? 0
  return {
    left: (FREE_USES[type]?.[account_type_key === 'member' ? 'member' : 'broker'] ?? 0) - used,
    spend: () => spent(context).set(key, used + 1),
  }
}

const ownListing = (context: Context, market: Market, id: unknown) =>
  markets[market].get(context, id, (listing) => mine(listing, context))

const change =
  (market: Market, changes: (listing: Listing, context: Context) => Partial<Listing>): Handler =>
  (context) => {
    const listing = ownListing(context, market, context.body.id)
    Object.assign(listing, changes(listing, context))
    return reply({ message: '操作成功' })
  }

const promote = (market: Market, type: string, changes: () => Partial<Listing>) =>
  change(market, (listing, context) => {
    const { left, spend } = allowance(context, market, type)
    if (!isOnOffer(listing)) refuse('房源未上架或已成交')
    if (left < 1) refuse('免费次数已用完')
    spend()
    return changes()
  })

export const managing: Endpoints = {
  ...inBothMarkets((path, market) => ({
    [`POST admin/${path}/valid`]: change(market, ({ is_draft }, { body }) =>
      is_draft ? refuse('请先付费发布') : { is_valid: Number(body.value) },
    ),
    [`POST admin/${path}/deal`]: change(market, (_, { body }) => ({ date_deal: Number(body.value) ? daysAgo(0) : '' })),
    [`POST admin/${path}/refresh`]: promote(market, 'refresh', () => ({ date_refresh: daysAgo(0) })),
    [`POST admin/${path}/top`]: promote(market, 'top', () => ({ date_top: inDays(1) })),
    [`POST admin/${path}/delete`]: remove(markets[market], { where: mine }),
  })),

  'GET resource/num': (context) => ({
    num: allowance(context, context.query.object_type, String(context.query.type)).left,
  }),

  'POST admin/fee/publish/get'(context) {
    const { object_type, object_id } = context.body
    const listing = ownListing(context, object_type === 'rents' ? 'rents' : 'sales', object_id)
    const { title, top_goods_id, refresh_goods_id } = listing
    return { title, price: publishingFee(context, listing), top_goods_id, refresh_goods_id, is_publish_count_limit: 1 }
  },
}
