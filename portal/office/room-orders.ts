/** The coupons and room orders of buyers in the online selections. */
import { roomOf, type Room } from '../city/buildings'
import { cases } from '../city/cases'
import { hasEnded } from '../city/offers'
import { selections, type Selection } from '../city/selections'
import { accounts, type User } from '../city/users'
import { hoursAgo, refuse, table, type Db } from '../core'

interface Held {
  id: number
  user_id: number
  choose_id: number
  created_at: string
}

/** `status` is 1 once it is used. */
export const couponEnrolments = table<Held & { code: string; status: number }>('ChooseRoomCouponEnroll', () =>
  [
    { choose_id: cases.selection.inside, code: '3000000001', status: 0 },
    { choose_id: cases.selection.ended, code: '3000000002', status: 1 },
  ].map((coupon, index) => ({ ...coupon, id: index + 1, user_id: accounts.member.id, created_at: hoursAgo(30) })),
)

/**
 * Not exported: other modules read the orders through ordersIn and statusOf and add to them
 * through reserveRoom.
 */
const roomOrders = table<Held & { room_id: number }>('ChooseRoomDeposit', () =>
  [
    { choose_id: cases.selection.open, room_id: cases.room.ordered },
    { choose_id: cases.selection.limited, room_id: cases.room.limited + 1 },
  ].map((order, index) => ({ ...order, id: index + 1, user_id: accounts.member.id, created_at: hoursAgo(5) })),
)

/**
 * Rooms on floor 1 or below need no deposit; depositDue relies on the 0 to refuse them.
 */
export const depositOf = ({ num_floor }: Room) => (num_floor > 1 ? 500 : 0)

/**
 * Without a user the comparison is with undefined, which matches no stored user id, so the list is
 * empty.
 */
export const ordersIn = (db: Db, selection: Selection, user?: User) =>
  roomOrders.all(db).filter((order) => order.choose_id === selection.id && order.user_id === user?.id)

/** Returns a room's status for a user. Rooms that somebody else has ordered are locked. */
export function statusOf(db: Db, room: Room, user?: User) {
  // An order in any selection counts, because the search goes by room alone.
  const order = roomOrders.all(db).find(({ room_id }) => room_id === room.id)
  // The user's own order yields 0, the same as a selectable room, so that whyNotOrder gets as far
  // as its message about a repeated order.
  if (order) return order.user_id === user?.id ? 0 : 2
  return room.status
}

/**
 * A building's id combines the project and the building number: number 3 in project 12 has the id
 * 123.
 */
export const sells = ({ house_id, buildings }: Selection, { building }: Room) =>
  buildings.some((number) => building.id === house_id * 10 + number)

/** The posted details of a room order: the selection, the room and the coupon. */
type RoomOrder = Partial<Record<'choose_id' | 'good_id' | 'coupon_id', unknown>>

/**
 * The coupon must belong to the user and to the selection being ordered from. Whether it has been
 * used is left to whyNotOrder.
 */
const couponOf = (db: Db, user: User, { coupon_id, choose_id }: RoomOrder) =>
  coupon_id
    ? couponEnrolments.get(db, coupon_id, (row) => row.user_id === user.id && row.choose_id === Number(choose_id))
    : undefined

/** Returns why the user cannot order the room, if so. */
export function whyNotOrder(db: Db, user: User, order: RoomOrder) {
  // The checks below run in order and the first that applies supplies the message, so moving one
  // changes what the user reads.
  const [selection, room] = [selections.get(db, order.choose_id), roomOf(db, order.good_id)]
  const [own, coupon] = [ordersIn(db, selection, user), couponOf(db, user, order)]
  if (hasEnded(selection)) return '选房活动已结束'
  if (!sells(selection, room) || statusOf(db, room, user)) return '该房源不可选'
  if (Number(selection.is_inside) && !selection.insider_ids.includes(user.id)) return '您不在内购名单中'
  if (own.some((order) => order.room_id === room.id)) return '您已下单，请勿重复提交'
  // The limit counts the user's orders in this selection; with num_allow 2, the third order is
  // turned down.
  if (own.length >= selection.num_allow) return '已达最大报名数'
  // A coupon is turned down if it has been used or if the selection's coupon has a type other than
  // 0. An undefined result means that the order may go ahead.
  return coupon && (coupon.status || Number(selection.coupon?.type)) ? '该优惠券不可用' : undefined
}

export function depositDue(db: Db, user: User, order: RoomOrder) {
  const saving = couponOf(db, user, order) ? Number(selections.get(db, order.choose_id).coupon?.price_deduction) : 0
  // A deposit of 0 is falsy and leads to refuse; otherwise a deposit of 500 with a deduction of
  // 100 leaves 400 to pay.
  return (depositOf(roomOf(db, order.good_id)) || refuse('该房源无需定金')) - saving
}

export function reserveRoom(db: Db, user: User, order: RoomOrder) {
  // Nothing is checked here, so whyNotOrder has to come first. Without a coupon the status goes to
  // a throwaway object.
  Object.assign(couponOf(db, user, order) ?? {}, { status: 1 })
  // The posted ids may be strings, and the lookups above compare with ===, hence the conversion to
  // numbers.
  roomOrders.insert(db, { user_id: user.id, choose_id: Number(order.choose_id), room_id: Number(order.good_id) })
}
