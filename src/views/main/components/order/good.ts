/** What was posted with an order, as far as it tells what was bought. */
import type { Id, Numeric } from '@/api'
import type { OrderRecord } from '@/api/records/order'
import { isObject, parseJSON } from '@/utils'

interface Good {
  good_id?: Id
  /** Of a room, the online selection in which it was chosen. */
  choose_id?: Id
  title?: string
  room_title?: string
  /** The points spent on it. */
  user_point?: Numeric
}

/** Attributes that cannot be read say nothing. */
export function goodOf({ good_attrs }: Pick<OrderRecord, 'good_attrs'>): Good {
  const attrs = parseJSON(good_attrs)
  return isObject(attrs) ? attrs : {}
}

export function contentOf(order: Pick<OrderRecord, 'good_attrs'>): string {
  const { title, room_title } = goodOf(order)
  return [title, room_title].filter(Boolean).join(' ')
}

export const usedPoints = (order: Pick<OrderRecord, 'good_attrs'>) => Number(goodOf(order).user_point) || 0
