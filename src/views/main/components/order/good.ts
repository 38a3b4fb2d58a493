/** Reads the product of an order from the attributes that were sent when the order was created. */
import type { Id, Numeric } from '@/api'
import type { OrderRecord } from '@/api/records/order'
import { isObject, parseJSON } from '@/utils'

interface Good {
  good_id?: Id
  /** For a room: the id of the online selection in which the user has selected it. */
  choose_id?: Id
  title?: string
  room_title?: string
  /** The points that the user has spent on the order. */
  user_point?: Numeric
}

/** Parses the attributes of an order. Returns an empty object if they are invalid. */
export function goodOf({ good_attrs }: Pick<OrderRecord, 'good_attrs'>): Good {
  const attrs = parseJSON(good_attrs)
  return isObject(attrs) ? attrs : {}
}

export function contentOf(order: Pick<OrderRecord, 'good_attrs'>): string {
  const { title, room_title } = goodOf(order)
  return [title, room_title].filter(Boolean).join(' ')
}

export const usedPoints = (order: Pick<OrderRecord, 'good_attrs'>) => Number(goodOf(order).user_point) || 0
