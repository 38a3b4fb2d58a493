/** Everything that the site sells: what it costs, and what happens once it is paid. */
import type { OfferRecord } from '@/api/records/offer'
import type { GoodType } from '@/api/records/order'
import { barToOffer, markets, type Listing } from '../city/listings'
import { groupbuys, hasEnded, redPackets, specialRooms } from '../city/offers'
import { highestRole, type User } from '../city/users'
import { dateTime, daysAgo, refuse, timeOf, type Db, type Table } from '../core'
import { setting } from '../settings'
import { enrolPaid } from './leads'
import type { OrderAttrs } from './orders'
import { placementOf } from './placements'
import { packages, plans, rolePlans, type Plan } from './plans'
import { allowance } from './quotas'
import { depositDue, reserveRoom } from './room-orders'
import { projectTops } from './teams'

export interface Purchase {
  db: Db
  user: User
  attrs: OrderAttrs
  quantity: number
}

interface Good {
  title: string
  /** The price of one; it refuses what cannot be bought. */
  price(purchase: Purchase): number
  deliver?(purchase: Purchase): void
}

const DAY = 86_400_000

/** An expiry that is `days` later; one that has passed starts from now. */
const prolonged = (expiry: string | null | undefined, days: number) =>
  dateTime(Math.max(timeOf(expiry ?? '') || 0, Date.now()) + days * DAY)

const priceSetting = (db: Db, key: string) => Number(setting(db, key)) || refuse('该商品暂未开放购买')

function listingOf({ db, attrs: { object_type, object_id } }: Purchase) {
  return object_type === 'sales' || object_type === 'rents' ? markets[object_type].get(db, object_id) : undefined
}

const planOf = ({ db, attrs }: Purchase) => (Number(attrs.good_id) ? plans.get(db, attrs.good_id) : undefined)

const dueFor = ({ price, discount }: Plan) => (price * discount) / 100

/** The fee for a listing beyond the quota. None is set for a member's rentals. */
export const baseFee = ({ account_type_key }: User, market: unknown) =>
  account_type_key === 'member' && market === 'rents' ? 0 : 10

type ChosenPlans = { top_goods_id?: unknown; refresh_goods_id?: unknown }

/** What a draft costs to publish, with the plans that were chosen for it. */
export function publishingFee(db: Db, fee: number, { top_goods_id, refresh_goods_id }: ChosenPlans) {
  const chosen = [top_goods_id, refresh_goods_id].flatMap((id) => plans.find(db, id) ?? [])
  return Number(chosen.reduce((sum, plan) => sum + dueFor(plan), fee).toFixed(2))
}

/** Of several that are topped, the latest stands first. */
export const top = (topped: { date_top?: string | null }, days: number) =>
  Object.assign(topped, { date_top: prolonged(topped.date_top, days), topped_at: Date.now() })

/** Puts a listing on the market, topped if a plan for that goes with it. */
export function release(db: Db, listing: Listing, { top_goods_id }: ChosenPlans = listing) {
  const plan = plans.find(db, top_goods_id)
  Object.assign(listing, { is_draft: 0, is_valid: 1, date_refresh: daysAgo(0) })
  if (plan) top(listing, plan.value)
}

/** Within the quota only the plans are paid for, and the publication is one of the free ones. */
const freePublication = ({ db, user, attrs }: Purchase) => {
  const quota = allowance(db, user, attrs.object_type, 'publish')
  return String(attrs.is_publish_count_limit) === '0' && quota.left > 0 ? quota : undefined
}

/** The price of the chosen plan, or of one day without a plan. */
function promotionPrice(purchase: Purchase, daily: () => number = () => refuse('请选择套餐')) {
  const listing = listingOf(purchase)
  const bar = listing && barToOffer(listing)
  if (bar) refuse(bar)
  const plan = planOf(purchase)
  return plan ? dueFor(plan) : daily()
}

/** A shop, a broker's place in a community, an adviser's in a project, or a listing. */
function toppedBy(purchase: Purchase) {
  const { db, user, attrs } = purchase
  const id = Number(attrs.object_id)
  if (['agencies', 'companies', 'advisers'].includes(String(attrs.object_type))) return user
  if (attrs.object_type === 'community_agencies') return placementOf(db, user, id)
  if (attrs.object_type !== 'house_advisers') return listingOf(purchase)
  return (
    projectTops.all(db).find(({ user_id, house_id }) => user_id === user.id && house_id === id) ??
    projectTops.insert(db, { user_id: user.id, house_id: id, is_forever_top: 0, date_top: '' })
  )
}

const daysOf = (purchase: Purchase) => planOf(purchase)?.value ?? purchase.quantity

const mark = (title: string, field: 'date_red' | 'date_recommend'): Good => ({
  title,
  price: (purchase) => promotionPrice(purchase),
  deliver(purchase) {
    const listing = listingOf(purchase)
    if (listing) listing[field] = prolonged(listing[field], daysOf(purchase))
  },
})

const enrolBuyer =
  (type: GoodType) =>
  ({ db, user, attrs }: Purchase) =>
    enrolPaid(db, type, Number(attrs.good_id), {
      user_id: user.id,
      name: String(attrs.name ?? user.name),
      phone: String(attrs.phone ?? user.phone),
      code: String(attrs.code ?? ''),
    })

const enrolment = (type: GoodType, title: string, offers: Pick<Table<OfferRecord>, 'get'>): Good => ({
  title,
  price({ db, attrs }) {
    const offer = offers.get(db, attrs.good_id)
    return hasEnded(offer) ? refuse('活动已结束') : Number(offer.deposit) || refuse('该活动无需付费')
  },
  deliver: enrolBuyer(type),
})

const isCertification = ({ attrs }: Purchase) => Number(attrs.is_auth_order) === 1

export const goods: Record<GoodType, Good> = {
  balance: {
    title: '余额充值',
    price(purchase) {
      if (!isCertification(purchase)) return 1
      if (purchase.user.auths.chongzhirenzheng.is_renzheng) refuse('您已完成充值认证')
      const due = Number(setting(purchase.db, 'control.auth_account_to_publish_recharge_amount'))
      return purchase.quantity < due ? refuse(`认证金额不能少于${due}元`) : 1
    },
    deliver(purchase) {
      purchase.user.balance += purchase.quantity
      if (isCertification(purchase)) purchase.user.auths = { chongzhirenzheng: { is_renzheng: 1 } }
    },
  },
  vip: {
    title: 'VIP会员',
    price: ({ db, user }) => (user.is_vip ? refuse('您已是VIP会员！') : priceSetting(db, 'payment.vip_pay_amount')),
    deliver: ({ user }) => void (user.is_vip = 1),
  },
  account_update: {
    title: '会员续期',
    price: ({ db, attrs }) => rolePlans.get(db, attrs.good_id).price,
    deliver({ db, user, attrs }) {
      Object.assign(user, highestRole(user.account_type_key), { is_pay: 1 })
      user.role_expire = prolonged(user.role_expire, rolePlans.get(db, attrs.good_id).days)
    },
  },
  top: {
    title: '置顶',
    price: (purchase) => promotionPrice(purchase, () => priceSetting(purchase.db, 'default.top_price')),
    deliver(purchase) {
      const topped = toppedBy(purchase)
      if (topped) top(topped, daysOf(purchase))
    },
  },
  refresh: {
    title: '刷新',
    price(purchase) {
      const timesADay = String(purchase.attrs.time).split(',').length
      return promotionPrice(purchase, () => timesADay * priceSetting(purchase.db, 'default.refresh_price'))
    },
    deliver: (purchase) => Object.assign(listingOf(purchase) ?? {}, { date_refresh: daysAgo(0) }),
  },
  red: mark('标题标红', 'date_red'),
  recommend: mark('房源推荐', 'date_recommend'),
  publish: {
    title: '付费发布',
    price(purchase) {
      const { db, user, attrs } = purchase
      if (!listingOf(purchase)) refuse('请选择房源')
      return publishingFee(db, freePublication(purchase) ? 0 : baseFee(user, attrs.object_type), attrs as ChosenPlans)
    },
    deliver(purchase) {
      const listing = listingOf(purchase)
      freePublication(purchase)?.spend()
      if (listing) release(purchase.db, listing, purchase.attrs as ChosenPlans)
    },
  },
  resource_packet: {
    title: '资源包',
    price: ({ db, attrs }) => packages.get(db, attrs.good_id).price,
    deliver({ db, user, attrs }) {
      for (const { object_type, type, num } of packages.get(db, attrs.good_id).rules)
        allowance(db, user, object_type, type).add(num)
    },
  },
  choose_room_deposit: {
    title: '选房定金',
    price: ({ db, user, attrs }) => depositDue(db, user, attrs),
    deliver: ({ db, user, attrs }) => reserveRoom(db, user, attrs),
  },
  special: enrolment('special', '特价房定金', specialRooms),
  red_packet: enrolment('red_packet', '购房红包', redPackets),
  groupbuy: enrolment('groupbuy', '团购报名', groupbuys),
}
