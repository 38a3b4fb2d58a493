/** What buyers hold in the online selections: coupons, and rooms. */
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

const roomOrders = table<Held & { room_id: number }>('ChooseRoomDeposit', () =>
  [
    { choose_id: cases.selection.open, room_id: cases.room.ordered },
    { choose_id: cases.selection.limited, room_id: cases.room.limited + 1 },
  ].map((order, index) => ({ ...order, id: index + 1, user_id: accounts.member.id, created_at: hoursAgo(5) })),
)

export const depositOf = ({ num_floor }: Room) => (num_floor > 1 ? 500 : 0)

export const ordersIn = (db: Db, selection: Selection, user?: User) =>
  roomOrders.all(db).filter((order) => order.choose_id === selection.id && order.user_id === user?.id)

/** A room that somebody else has ordered is locked. */
export function statusOf(db: Db, room: Room, user?: User) {
  const order = roomOrders.all(db).find(({ room_id }) => room_id === room.id)
  if (order) return order.user_id === user?.id ? 0 : 2
  return room.status
}

export const sells = ({ house_id, buildings }: Selection, { building }: Room) =>
  buildings.some((number) => building.id === house_id * 10 + number)

/** The selection and the room, if the user may order it there. */
export function orderable(db: Db, user: User, choose_id: unknown, room_id: unknown) {
  const [selection, room] = [selections.get(db, choose_id), roomOf(db, room_id)]
  const own = ordersIn(db, selection, user)
  if (hasEnded(selection)) refuse('选房活动已结束')
  if (!sells(selection, room) || statusOf(db, room, user)) refuse('该房源不可选')
  if (Number(selection.is_inside) && !selection.insider_ids.includes(user.id)) refuse('您不在内购名单中')
  if (own.some((order) => order.room_id === room.id)) refuse('您已下单，请勿重复提交')
  if (own.length >= selection.num_allow) refuse('已达最大报名数')
  return { selection, room }
}

/** What was posted with the order of a deposit. */
type DepositOrder = Partial<Record<'choose_id' | 'good_id' | 'coupon_id', unknown>>

const couponOf = (db: Db, user: User, { coupon_id, choose_id }: DepositOrder) =>
  coupon_id
    ? couponEnrolments.get(db, coupon_id, (row) => row.user_id === user.id && row.choose_id === Number(choose_id))
    : undefined

export function depositDue(db: Db, user: User, order: DepositOrder) {
  const { selection, room } = orderable(db, user, order.choose_id, order.good_id)
  const coupon = couponOf(db, user, order)
  if (coupon && (coupon.status || Number(selection.coupon?.type))) refuse('该优惠券不可用')
  return (depositOf(room) || refuse('该房源无需定金')) - (coupon ? Number(selection.coupon?.price_deduction) : 0)
}

export function reserveRoom(db: Db, user: User, order: DepositOrder) {
  const { selection, room } = orderable(db, user, order.choose_id, order.good_id)
  Object.assign(couponOf(db, user, order) ?? {}, { status: 1 })
  roomOrders.insert(db, { user_id: user.id, choose_id: selection.id, room_id: room.id })
}
