/*
 * Takes enrolments in activities, viewing tours, group buys, red packets, special-price rooms and
 * news, and lists them for the enrolled user or for the staff. Creation goes through `take`:
 * `rules` checks the body, `about` names the offer, and `accept` refuses or counts the enrolment
 * and may return extra fields such as a voucher. Group buys and red packets hand out vouchers, so
 * `voucherEndpoints` adds their lists and the redemption. Special rooms need two requests in
 * order: a reservation, then the seckill, which looks for that reservation.
 */
import type { OfferRecord } from '@/api/records/offer'
import { houseOf } from '../../answers/houses'
import { roomTitles, titles } from '../../answers/titles'
import { houses } from '../../city/houses'
import { news } from '../../city/news'
import { activities, groupbuys, redPackets, specialRooms, tours, whyClosed, whyOffSale } from '../../city/offers'
import {
  isIdCard,
  isIn,
  isPhone,
  list,
  mine,
  minLength,
  refuse,
  refuseFor,
  reply,
  required,
  timeOf,
  validate,
  type Context,
  type Db,
  type Endpoints,
  type Handler,
  type Rules,
  type Table,
} from '../../core'
import {
  activityEnrolments,
  countIn,
  groupbuyEnrolments,
  newsEnrolments,
  newVoucher,
  redPacketEnrolments,
  specialEnrolments,
  tourEnrolments,
  type Voucher,
} from '../../office/leads'
import { ids, isInCharge, provenPhone, take } from '../shared/taking'

/**
 * Meant to be spread into a rule set beside the rule for the offer. Special rooms pass no switch
 * name; news enrolments don't use this and check only the phone's format.
 */
const enrolee = (context: Context, codeSwitch?: string): Rules => ({
  name: required('姓名'),
  ...provenPhone(context, codeSwitch),
})

/** Takes a place in a free offer. Refuses the request if the offer is closed, full or not free. */
function takePlace(offer: OfferRecord, places = Infinity) {
  // Both refusals must come before `countIn`, or a refused request would still be counted in the
  // offer. Callers without a limit on places, such as activities, leave `places` at Infinity.
  refuseFor(whyClosed(offer, places))
  // The conversion matters because the string "0" is truthy: "0" becomes 0 and passes as free, "1"
  // becomes 1 and is refused. A missing type becomes NaN, which is falsy, and passes too.
  if (Number(offer.type)) refuse('该活动需要支付后才能报名')
  countIn(offer)
}

/**
 * The reservation and the seckill both get their room here, so a room that went off sale between
 * the two requests is refused at the second. The seckill then sets `status` on the returned room.
 */
function roomOnSale(context: Context) {
  const room = specialRooms.get(context, context.body.house_special_id)
  refuseFor(whyOffSale(room))
  return room
}

/**
 * Passes undefined through, so a list still shows an enrolment whose offer can't be found, just
 * without the offer.
 */
const withHouse = (db: Db, offer?: OfferRecord) => offer && { ...offer, house: houseOf(db, offer.house_id) }

/** Functions that return the offer of an enrolment. */
const offerOf = {
  groupbuy: (row: { house_groupbuy_id: number }, db: Db) => groupbuys.find(db, row.house_groupbuy_id),
  redPacket: (row: { red_packet_id: number }, db: Db) => redPackets.find(db, row.red_packet_id),
  activity: (row: { house_activity_id: number }, db: Db) => activities.find(db, row.house_activity_id),
  special: (row: { house_special_id: number }, db: Db) => specialRooms.find(db, row.house_special_id),
}

/** For `where`: selects the enrolments in offers of the user's own projects, or all for an administrator. */
const atOwnProject =
  <T>(offer: (row: T, db: Db) => OfferRecord | undefined) =>
  (row: T, context: Context) =>
    context.me().account_type_key === 'admin' ||
    isInCharge(context, houses.find(context, offer(row, context)?.house_id))

/**
 * `where` is part of the search, so a voucher of a project outside the user's reach gets the same
 * answer as a wrong code.
 */
const redeem =
  <T extends Voucher>(vouchers: Table<T>, where: (row: T, context: Context) => boolean): Handler =>
  (context) => {
    validate(context.body, { phone: required('手机号', isPhone), code: required('核销码', minLength(10)) })
    const { phone, code } = context.body
    const voucher = vouchers.all(context).find((row) => row.phone === phone && row.code === code && where(row, context))
    if (!voucher) refuse('手机号或核销码不正确')
    // The lookup has to succeed before this reads the voucher. A voucher that is both used and
    // expired is reported as used, because this check comes first.
    if (voucher.status) refuse('该核销码已使用')
    // The comparison is strict, so a voucher still counts at the exact moment of `date_valid`.
    if (timeOf(voucher.date_valid) < Date.now()) refuse('该核销码已过期')
    voucher.status = 1
    return reply({ message: '核销成功' })
  }

/** Creates the endpoints of a voucher: the holder's list, the staff's list without the codes, and the redemption. */
function voucherEndpoints<T extends Voucher>(
  path: string,
  vouchers: Table<T>,
  name: string,
  id: keyof T & string,
  offer: (row: T, db: Db) => OfferRecord | undefined,
): Endpoints {
  // `name` becomes the key of the joined offer, such as `houses_groupbuy`. Both lists start from
  // this view, and the key holds undefined if the offer is gone.
  const view = (row: T, db: Db) => ({ ...row, [name]: withHouse(db, offer(row, db)) })
  // Shared by the staff's list and the redemption, so staff can redeem just those vouchers that
  // they can also list.
  const where = atOwnProject(offer)
  return {
    [`GET admin/${path}/enroll/list-self`]: list(vouchers, { where: mine, by: [id, 'status', 'date_valid'], view }),
    [`GET admin/${path}/enroll/list`]: list(vouchers, {
      where,
      by: ['phone'],
      search: ['name', 'phone'],
      // `code` has to follow the spread, which would otherwise put the real code back. Staff
      // therefore need the code from the holder to call the redemption.
      view: (row, db) => ({ ...view(row, db), code: undefined }),
    }),
    [`POST admin/${path}/enroll/verify`]: redeem(vouchers, where),
  }
}

/** Enrolments in the projects' free offers. Those in paid offers start with an order. */
export const enrolments: Endpoints = {
  'POST houses/activity/enroll/create': take(activityEnrolments, {
    rules: (context) => ({
      ...enrolee(context, 'house_activity'),
      house_activity_id: required('活动', isIn(context, activities)),
    }),
    about: ids('house_activity_id'),
    accept: (context) => takePlace(activities.get(context, context.body.house_activity_id)),
  }),
  'GET admin/houses/activity/enroll/list': list(activityEnrolments, {
    where: atOwnProject(offerOf.activity),
    search: ['name', 'phone'],
    view: (row, db) => ({ ...row, houses_activity: withHouse(db, offerOf.activity(row, db)) }),
  }),

  'POST condo-tour/enroll/create': take(tourEnrolments, {
    rules: (context) => ({
      ...enrolee(context, 'house_condo'),
      house_id: required('楼盘', isIn(context, houses)),
      condo_tour_id: required('看房团', isIn(context, tours)),
    }),
    about: ids('condo_tour_id'),
    accept(context) {
      const tour = tours.get(context, context.body.condo_tour_id)
      // On a tour `num_enroll` is the limit of places, unlike on a red packet, where the field of
      // that name receives the number of enrolments.
      takePlace(tour, tour.num_enroll)
    },
  }),
  'GET admin/condo-tour/enroll/list-self': list(tourEnrolments, {
    where: mine,
    view: (row, db) => ({ ...row, condo_tour: tours.find(db, row.condo_tour_id), house: houseOf(db, row.house_id) }),
  }),

  'POST houses/groupbuy/enroll/create': take(groupbuyEnrolments, {
    rules: (context) => ({
      ...enrolee(context, 'house_groupbuy'),
      house_groupbuy_id: required('团购', isIn(context, groupbuys)),
    }),
    about: ids('house_groupbuy_id'),
    accept(context) {
      const groupbuy = groupbuys.get(context, context.body.house_groupbuy_id)
      takePlace(groupbuy, groupbuy.num_ks)
      // The voucher is created after `takePlace`, so a closed, full or paid group buy yields none.
      return newVoucher()
    },
  }),
  ...voucherEndpoints('houses/groupbuy', groupbuyEnrolments, 'houses_groupbuy', 'house_groupbuy_id', offerOf.groupbuy),

  'POST red-packet/enroll/create': take(redPacketEnrolments, {
    rules: (context) => ({
      ...enrolee(context, 'house_red'),
      red_packet_id: required('红包', isIn(context, redPackets)),
    }),
    about: ids('red_packet_id'),
    accept(context) {
      const packet = redPackets.get(context, context.body.red_packet_id)
      takePlace(packet, packet.num_red)
      // Has to run after `takePlace`, so that the copy is made once `countIn` has dealt with this
      // enrolment.
      packet.num_enroll = packet.enroll_count
      return newVoucher()
    },
  }),
  ...voucherEndpoints('red-packet', redPacketEnrolments, 'red_packet', 'red_packet_id', offerOf.redPacket),

  'POST houses/special/enroll/create': take(specialEnrolments, {
    login: true,
    rules: (context) => ({
      ...enrolee(context),
      code: required('身份证', isIdCard),
      house_special_id: required('特价房', isIn(context, specialRooms)),
    }),
    about: ids('house_special_id'),
    accept(context) {
      // `roomOnSale` runs first, so a room off sale is refused for that reason even if it also
      // needs a deposit. A deposit of "0.00" converts to 0 and passes, "5000.00" is refused.
      // Reservations don't go through `takePlace`, so no places are counted.
      if (Number(roomOnSale(context).deposit)) refuse('该特价房需要支付后才能预约')
    },
  }),
  'GET admin/houses/special/enroll/list': list(specialEnrolments, {
    where: atOwnProject(offerOf.special),
    search: ['name', 'phone'],
    view(row, db) {
      const room = specialRooms.get(db, row.house_special_id)
      return {
        ...row,
        houses_special: { ...withHouse(db, room), ...roomTitles(room), ...titles(room, { zxcd: 'zxcd' }) },
      }
    },
  }),
  'POST houses/special/enroll/seckill'(context) {
    const reserved = specialEnrolments.all(context).filter((row) => mine(row, context))
    const room = roomOnSale(context)
    // A reservation of another room doesn't help: its room id has to equal the id of the requested
    // one.
    if (!reserved.some((row) => row.house_special_id === room.id)) refuse('您尚未预约该特价房')
    // Written as a negated `<=` because comparisons with NaN are false: if `timeOf` gives NaN for
    // a missing start, the request is refused, while a plain `>` would let it through.
    if (!(timeOf(room.date_start ?? '') <= Date.now())) refuse('秒杀尚未开始')
    room.status = 1
    return reply({ message: '秒杀成功' })
  },

  'POST news/enroll/create': take(newsEnrolments, {
    login: true,
    // There is no `accept` for news, so nothing is counted and no closing date or limit applies.
    rules: (db) => ({
      name: required('姓名'),
      phone: required('手机号', isPhone),
      news_id: required('资讯', isIn(db, news)),
    }),
    about: ids('news_id'),
  }),
}
