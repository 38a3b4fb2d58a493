import type { HomeEventRecord, OnlineRoomRecord } from '@/api/records/selection'
import { isOff, isOn } from '@/utils'
import { isFull, isOver } from '@/utils/offer'

interface OrderState {
  /** The text of the order button. */
  title: string
  /** The action of the button, if any: order the room, or explain that only people on a list may buy. */
  tap?: 'order' | 'explain'
}

const TAKEN: Partial<Record<number, string>> = { 1: '已售', 2: '此房已锁定' }

function availability(room: OnlineRoomRecord, { deposit_count, is_payment }: Partial<HomeEventRecord>): OrderState {
  if (Number(room.status) > 0) return { title: TAKEN[Number(room.status)] ?? '立即下单' }
  if (Number(is_payment) > 0) return { title: '您已下单' }
  if (isFull(deposit_count, room.num_allow)) return { title: '已达最大报名数' }
  return { title: '立即下单', tap: 'order' }
}

/** Returns the state of the order button. Without a `selection`, the room is not part of it and cannot be ordered. */
export function orderState(room: OnlineRoomRecord, selection: HomeEventRecord | undefined): OrderState {
  if (!selection) return { title: availability(room, {}).title }
  const state = availability(room, selection)
  if (state.tap && isOver(selection)) return { title: '活动已结束' }
  const { is_inside, inside_permission } = selection
  const isOutsider = isOn(is_inside) && (!inside_permission || isOff(inside_permission))
  return isOutsider ? { title: '不可下单', tap: state.tap && 'explain' } : state
}
