import type { ChooseRoomRecord, OnlineRoomRecord } from '@/api/records/selection'
import { isOff, isOn } from '@/utils'
import { isFull, isOver } from '@/utils/offer'

interface OrderState {
  /** What the order button says. */
  title: string
  /** What a tap on it does, if anything: it orders, or tells that the user is not on the inside list. */
  tap?: 'order' | 'explain'
}

const TAKEN: Partial<Record<number, string>> = { 1: '已售', 2: '此房已锁定' }

function availability(room: OnlineRoomRecord, { deposit_count, is_payment }: Partial<ChooseRoomRecord>): OrderState {
  if (Number(room.status) > 0) return { title: TAKEN[Number(room.status)] ?? '立即下单' }
  if (Number(is_payment) > 0) return { title: '您已下单' }
  if (isFull(deposit_count, room.num_allow)) return { title: '已达最大报名数' }
  return { title: '立即下单', tap: 'order' }
}

/** Whether the user may order a room in a selection. Not in one that the room is no part of. */
export function orderState(room: OnlineRoomRecord, selection: ChooseRoomRecord | undefined): OrderState {
  if (!selection) return { title: availability(room, {}).title }
  const state = availability(room, selection)
  if (state.tap && isOver(selection)) return { title: '活动已结束' }
  const { is_inside, inside_permission } = selection
  const isOutsider = isOn(is_inside) && (!inside_permission || isOff(inside_permission))
  return isOutsider ? { title: '不可下单', tap: state.tap && 'explain' } : state
}
