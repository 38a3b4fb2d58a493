/** Everything that the site sells: who may buy it, the price, and the delivery after the payment. */
import type { OfferRecord } from '@/api/records/offer'
import type { GoodType } from '@/api/records/order'
import { markets, whyNotOffered, type Listing } from '../city/listings'
import { groupbuys, redPackets, specialRooms, whyClosed, whyOffSale } from '../city/offers'
import { highestRole, type User } from '../city/users'
import { dateTime, daysAgo, refuse, timeOf, type Db, type Table } from '../core'
import { setting } from '../settings'
import {
  countIn,
  groupbuyEnrolments,
  newVoucher,
  redPacketEnrolments,
  specialEnrolments,
  whyRepeated,
  type Lead,
} from './leads'
import type { OrderAttrs } from './orders'
import { placementOf } from './placements'
import { packages, plans, rolePlans, type Plan } from './plans'
import { allowance } from './quotas'
import { depositDue, reserveRoom, whyNotOrder } from './room-orders'
import { projectTops } from './teams'

export interface Purchase {
  db: Db
  user: User
  attrs: OrderAttrs
  quantity: number
}

interface Good {
  title: string
  /** Returns why the user cannot buy it, if so. Called for the order, and again before the payment. */
  whyNot?(purchase: Purchase): string | undefined
  /** Returns the price per unit. */
  price(purchase: Purchase): number
  deliver?(purchase: Purchase): void
}

const DAY = 86_400_000

const daysAfter = (time: number, days: number) => dateTime(time + days * DAY)

/** Extends an expiry date by so many days. If it has passed, they start now. */
const prolonged = (expiry: string | null | undefined, days: number) =>
  daysAfter(Math.max(timeOf(expiry ?? '') || 0, Date.now()), days)

const priceSetting = (db: Db, key: string) => Number(setting(db, key)) || refuse('该商品暂未开放购买')

function listingOf({ db, attrs: { object_type, object_id } }: Purchase) {
  return object_type === 'sales' || object_type === 'rents' ? markets[object_type].find(db, object_id) : undefined
}

/**
 * Returns why something cannot be promoted, if so. Only listings are checked, not shops or places in the lists of
 * brokers and advisers.
 */
function whyNotPromoted(purchase: Purchase) {
  const listing = listingOf(purchase)
  if (listing) return whyNotOffered(listing)
  return ['sales', 'rents'].includes(String(purchase.attrs.object_type)) ? '房源不存在' : undefined
}

const planOf = ({ db, attrs }: Purchase) => (Number(attrs.good_id) ? plans.get(db, attrs.good_id) : undefined)

const dueFor = ({ price, discount }: Plan) => (price * discount) / 100

/** Returns the fee for a listing beyond the quota. Members pay none for rentals. */
export const baseFee = ({ account_type_key }: User, market: unknown) =>
  account_type_key === 'member' && market === 'rents' ? 0 : 10

type ChosenPlans = { top_goods_id?: unknown; refresh_goods_id?: unknown }

/** Returns the price for publishing a draft, including the chosen promotion plans. */
export function publishingFee(db: Db, fee: number, { top_goods_id, refresh_goods_id }: ChosenPlans) {
  const chosen = [top_goods_id, refresh_goods_id].flatMap((id) => plans.find(db, id) ?? [])
  return Number(chosen.reduce((sum, plan) => sum + dueFor(plan), fee).toFixed(2))
}

/** Promotes a record to the top. The latest promotion comes first. */
export const top = (topped: { date_top?: string | null }, days: number) =>
  Object.assign(topped, { date_top: prolonged(topped.date_top, days), topped_at: Date.now() })

/** Publishes a listing. Promotes it to the top if such a plan was chosen. */
export function release(db: Db, listing: Listing, { top_goods_id }: ChosenPlans = listing) {
  const plan = plans.find(db, top_goods_id)
  Object.assign(listing, { is_draft: 0, is_valid: 1, date_refresh: daysAgo(0) })
  if (plan) top(listing, plan.value)
}

/**
 * Returns the quota if the publication itself is free. Then only the promotion plans are paid, and one free publication
 * is used up.
 */
const freePublication = ({ db, user, attrs }: Purchase) => {
  const quota = allowance(db, user, attrs.object_type, 'publish')
  return String(attrs.is_publish_count_limit) === '0' && quota.left > 0 ? quota : undefined
}

/** Returns the price of the chosen plan, or the price for one day without a plan. */
function promotionPrice(purchase: Purchase, daily: () => number = () => refuse('请选择套餐')) {
  const plan = planOf(purchase)
  return plan ? dueFor(plan) : daily()
}

/** Returns the record to promote: a shop, a listing, a broker's place in a community or an adviser's in a project. */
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
  whyNot: whyNotPromoted,
  price: (purchase) => promotionPrice(purchase),
  deliver(purchase) {
    const listing = listingOf(purchase)
    if (listing) listing[field] = prolonged(listing[field], daysOf(purchase))
  },
})

/** Returns the goods for an enrolment in a paid offer. `field` is the enrolment's field with the offer's id. */
function enrolment<Offer extends OfferRecord, Enrolment extends Lead>(
  title: string,
  offers: Table<Offer>,
  enrolments: Table<Enrolment>,
  field: keyof Enrolment,
  { whyNot, enrol }: { whyNot(offer: Offer): string | undefined; enrol(offer: Offer, attrs: OrderAttrs): object },
): Good {
  const identity = ({ user, attrs }: Purchase) =>
    ({ phone: String(attrs.phone ?? user.phone), [field]: Number(attrs.good_id) }) as Partial<Enrolment>
  return {
    title,
    whyNot: (purchase) =>
      whyNot(offers.get(purchase.db, purchase.attrs.good_id)) ??
      whyRepeated(purchase.db, enrolments, identity(purchase)),
    price: ({ db, attrs }) => Number(offers.get(db, attrs.good_id).deposit) || refuse('该活动无需付费'),
    deliver(purchase) {
      const { db, user, attrs } = purchase
      const buyer = { user_id: user.id, name: String(attrs.name ?? user.name), ...identity(purchase) }
      enrolments.insert(db, { ...buyer, ...enrol(offers.get(db, attrs.good_id), attrs) } as Enrolment)
    },
  }
}

const isCertification = ({ attrs }: Purchase) => Number(attrs.is_auth_order) === 1

export const goods: Record<GoodType, Good> = {
  balance: {
    title: '余额充值',
    whyNot(purchase) {
      if (!isCertification(purchase)) return
      if (purchase.user.auths.chongzhirenzheng.is_renzheng) return '您已完成充值认证'
      const due = Number(setting(purchase.db, 'control.auth_account_to_publish_recharge_amount'))
      return purchase.quantity < due ? `认证金额不能少于${due}元` : undefined
    },
    price: () => 1,
    deliver(purchase) {
      purchase.user.balance += purchase.quantity
      if (isCertification(purchase)) purchase.user.auths = { chongzhirenzheng: { is_renzheng: 1 } }
    },
  },
  vip: {
    title: 'VIP会员',
    whyNot: ({ user }) => (user.is_vip ? '您已是VIP会员！' : undefined),
    price: ({ db }) => priceSetting(db, 'payment.vip_pay_amount'),
    deliver: ({ user }) => void (user.is_vip = 1),
  },
  account_update: {
    title: '会员续期',
    price: ({ db, attrs }) => rolePlans.get(db, attrs.good_id).price,
    deliver({ db, user, attrs }) {
      Object.assign(user, highestRole(user.account_type_key), { is_pay: 1 })
      // A role is renewed from its old expiry, even if that has passed.
      user.role_expire = daysAfter(timeOf(user.role_expire) || Date.now(), rolePlans.get(db, attrs.good_id).days)
    },
  },
  top: {
    title: '置顶',
    whyNot: whyNotPromoted,
    price: (purchase) => promotionPrice(purchase, () => priceSetting(purchase.db, 'default.top_price')),
    deliver(purchase) {
      const topped = toppedBy(purchase)
      if (topped) top(topped, daysOf(purchase))
    },
  },
  refresh: {
    title: '刷新',
    whyNot: whyNotPromoted,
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
    whyNot(purchase) {
      const listing = listingOf(purchase)
      return !listing ? '请选择房源' : listing.is_draft ? undefined : '该房源已发布'
    },
    price(purchase) {
      const { db, user, attrs } = purchase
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
    whyNot: ({ db, user, attrs }) => whyNotOrder(db, user, attrs),
    price: ({ db, user, attrs }) => depositDue(db, user, attrs),
    deliver: ({ db, user, attrs }) => reserveRoom(db, user, attrs),
  },
  special: enrolment('特价房定金', specialRooms, specialEnrolments, 'house_special_id', {
    whyNot: whyOffSale,
    // The buyer's ID card number.
    enrol: (_, { code = '' }) => ({ code: String(code) }),
  }),
  red_packet: enrolment('购房红包', redPackets, redPacketEnrolments, 'red_packet_id', {
    whyNot: (packet) => whyClosed(packet, packet.num_red),
    enrol(packet) {
      packet.num_enroll = countIn(packet)
      return newVoucher()
    },
  }),
  groupbuy: enrolment('团购报名', groupbuys, groupbuyEnrolments, 'house_groupbuy_id', {
    whyNot: (groupbuy) => whyClosed(groupbuy, groupbuy.num_ks),
    enrol(groupbuy) {
      countIn(groupbuy)
      return newVoucher()
    },
  }),
}
