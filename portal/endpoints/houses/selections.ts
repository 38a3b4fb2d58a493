/** Online room selection: the event, its hall and staff, coupons, bookings and free orders. */
import type { ChooseRoomRecord, HallBuildRecord, OnlineRoomRecord, SelectionVisitRecord } from '@/api/records/selection'
import { houseOf } from '../../answers/houses'
import { personOf } from '../../answers/people'
import { roomPage, roomTile, unitTitle } from '../../answers/rooms'
import { buildingOf, floorsOf, roomOf, type Building } from '../../city/buildings'
import { houses } from '../../city/houses'
import { hasEnded } from '../../city/offers'
import { selections, type Selection } from '../../city/selections'
import { inTurn, picture } from '../../city/sketching'
import { accounts, usersOf } from '../../city/users'
import { get, hoursAgo, isIdCard, isIn, pageOf, refuse, refuseFor, reply, required, times, type Sent } from '../../core'
import type { Context, Db, Endpoints, Handler } from '../../core'
import { newVoucher, roomAppointments, stranger } from '../../office/leads'
import {
  couponEnrolments,
  depositOf,
  ordersIn,
  reserveRoom,
  sells,
  statusOf,
  whyNotOrder,
} from '../../office/room-orders'
import { ids, provenPhone, take } from '../shared/taking'

/**
 * Takes `insider_ids` out, so the list of insiders isn't sent. `onlineRoom` tells the user only
 * whether they are on it.
 */
const event = ({ insider_ids: _insiders, ...selection }: Selection, db: Db): Sent<ChooseRoomRecord> => ({
  ...selection,
  house: houseOf(db, selection.house_id),
})

function buildingsIn(db: Db, id: unknown) {
  const { house_id, buildings } = selections.get(db, id)
  // Project 12 and number 3 give building 123. This needs numbers of one digit: number 13 would
  // give 133, the id of building 3 in project 13.
  return buildings.map((number) => buildingOf(db, house_id * 10 + number))
}

/**
 * Nests buildings, units, floors and rooms. Without `num_unit` all units are kept; a building that
 * lacks the wanted unit stays in the answer with an empty `build`.
 */
function hall(context: Context) {
  const { choose_id, build_id, num_unit } = context.query
  const row = (building: Building): Sent<HallBuildRecord> => ({
    title: building.title,
    build: building.units
      .filter((unit) => !num_unit || unit === Number(num_unit))
      .map((unit) => ({
        num_unit: unit,
        unit: floorsOf(building, unit).map((rooms, index) => ({
          num_floor: index + 1,
          fanghao: rooms.map((room) => roomTile(room, context)),
        })),
      })),
  })
  const chosen = buildingsIn(context, choose_id).filter(({ id }) => !build_id || id === Number(build_id))
  // Paging comes after the choice of buildings, so `meta` describes just the chosen ones, and
  // before `row`, so tiles are built only for the page that is sent.
  const { data, meta } = pageOf(context, chosen, 2)
  return reply({ data: data.map(row), meta })
}

/**
 * 1234567 becomes "123.46万元".
 */
const tenThousands = (yuan: number) => `${(yuan / 10_000).toFixed(2)}万元`

function onlineRoom(context: Context): Sent<OnlineRoomRecord> {
  const { query, user } = context
  const room = roomOf(context, query.room_id)
  // The full price is the room's price times the area of its plan. The answer takes 1% off: a
  // total of 1000000 shows a discount of "1.00万元" and "99.00万元" after it.
  const total = room.price * Number(room.plan?.mj)
  // A room can be on sale in several selections. The answer lists them all, but takes `num_allow`
  // from the first, and leaves it undefined if there is none.
  const selling = selections.all(context).filter((selection) => sells(selection, room))
  return {
    ...roomPage(room, context),
    status: statusOf(context, room, user) ?? 0,
    type_id: room.num_floor > 1 ? room.plan?.id : 0,
    price_total: tenThousands(total),
    price_discount: tenThousands(total * 0.01),
    price_discount_after: tenThousands(total * 0.99),
    price_parking: tenThousands(168_000),
    price_storeroom: 0,
    price_carport: '',
    price_yuyue: depositOf(room).toFixed(2),
    num_allow: selling[0]?.num_allow,
    choose_rooms: selling.map((selection) => {
      // `deposit_count` covers all of the user's orders in this selection, `is_payment` only those
      // for this room.
      const own = ordersIn(context, selection, user)
      return {
        ...event(selection, context),
        deposit_count: own.length,
        is_payment: own.filter(({ room_id }) => room_id === room.id).length,
        inside_permission: selection.insider_ids.includes(user?.id ?? 0),
      }
    }),
  }
}

/** Returns the staff, the project's own advisers first. The last one has no chat account. */
function staff(context: Context) {
  const { adviser_ids } = houses.get(context, selections.get(context, context.query.choose_id).house_id)
  // A set keeps the order of insertion and drops repeats, so the project's advisers stay in front
  // and don't appear again among all advisers.
  const all = new Set([...adviser_ids, ...usersOf(context, 'adviser').map(({ id }) => id)])
  // At most 11 advisers are kept; with the resident added below, the list has up to 12 people.
  const people = [...all].slice(0, 11).map((id) => personOf(context, id))
  return reply(pageOf(context, [...people, { ...personOf(context, accounts.resident.id), yx_accid: '' }]))
}

function claimCoupon(context: Context) {
  const user_id = context.me().id
  const wanted = Number(context.body.coupon_id)
  // Coupons aren't stored on their own, so the id is looked up among the selections. Those without
  // a coupon give undefined, which can't equal a number.
  const selection = selections.all(context).find(({ coupon }) => coupon?.id === wanted) ?? refuse('优惠券不存在')
  if (hasEnded(selection)) refuse('选房活动已结束')
  const choose_id = selection.id
  // Tests the selection and not the coupon, so a user gets one coupon per selection, even after
  // the first has been used.
  if (couponEnrolments.all(context).some((row) => row.user_id === user_id && row.choose_id === choose_id))
    refuse('您已领取过该优惠券')
  // Stores the voucher's fields together with the user and the selection; `unusedCoupons` reads
  // this row and adds the coupon's details.
  return couponEnrolments.insert(context, { user_id, choose_id, ...newVoucher() })
}

function unusedCoupons(context: Context) {
  // The claimed rows name only the selection, so the coupon itself is taken from there and joined
  // to each of them.
  const { id, coupon } = selections.get(context, context.query.choose_id)
  return couponEnrolments
    .all(context)
    .filter((row) => row.user_id === context.me().id && row.choose_id === id && !row.status)
    .map((row) => ({ ...row, coupon }))
}

function orderFree(context: Context) {
  const { choose_id, room_id } = context.body
  // The room's id travels as `good_id`, the form that both `whyNotOrder` and `reserveRoom`
  // receive.
  const order = { choose_id, good_id: room_id }
  refuseFor(whyNotOrder(context, context.me(), order))
  // Only rooms without a deposit can be ordered here. Both refusals have to come before
  // `reserveRoom`, which would otherwise take the room for a refused order.
  if (depositOf(roomOf(context, room_id))) refuse('该房源需支付定金')
  reserveRoom(context, context.me(), order)
}

/** Returns the visitors of a selection: those who have booked, and some made-up earlier ones. */
export const selectionVisits: Handler = (context): SelectionVisitRecord[] => {
  const { id, title } = selections.get(context, context.query.object_id)
  const booked = roomAppointments.all(context).filter(({ choose_id }) => choose_id === id)
  // The square makes the gaps between visits grow: number 3 lies 1 hour back, number 9 lies 9
  // hours back.
  const before = times(15, (number) => ({ ...stranger(number), created_at: hoursAgo(number ** 2 / 9) }))
  return [...booked, ...before].map(({ id, name, user_id, created_at }) => {
    // The fallback depends on the visitor's id, so the same visitor keeps the same face between
    // requests.
    const avatar = personOf(context, user_id)?.avatar ?? picture('face', 200 + id)
    // A visitor with an account is shown by the first character of the name and two asterisks. For
    // the others, the id decides between the full name and that short form.
    const nickname = user_id ? `${name[0]}**` : inTurn([name, `${name[0]}**`], id)
    return { avatar, client_name: nickname, user: { avatar, nickname }, title, action_at: created_at }
  })
}

/**
 * The count of rooms gives one entry per unit, not per building: two buildings with two units each
 * make four entries.
 */
export const roomSelections: Endpoints = {
  'GET choose-room/get': get(selections, { view: event }),
  'GET choose-room/admins': staff,
  'GET choose-room/rooms': hall,
  'GET choose-room/room/count': (context) =>
    buildingsIn(context, context.query.id).flatMap(({ id, title, units }) =>
      units.map((num_unit) => ({ title: title + unitTitle(num_unit), build_id: id, num_unit })),
    ),
  'GET choose-room/room/get': onlineRoom,
  'POST choose-room/deposit/create': orderFree,
  'POST choose-room/coupon/enroll/create': claimCoupon,
  'GET choose-room/coupon/enroll/list': unusedCoupons,
  'POST choose-room/appointment/create': take(roomAppointments, {
    rules: (context) => ({
      name: required('姓名'),
      code: required('身份证', isIdCard),
      ...provenPhone(context),
      choose_id: required('选房活动', isIn(context, selections)),
    }),
    about: ids('choose_id'),
  }),
}
