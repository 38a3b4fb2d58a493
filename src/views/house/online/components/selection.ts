/** Shared code of the pages of an online room selection. */
import { api, type Id } from '@/api'
import type { ChooseRoomRecord } from '@/api/records/selection'
import { blockMixin, type ShareData } from '@/mixin'

export const shareTexts = (selection: ChooseRoomRecord | undefined): ShareData => ({
  title: selection?.title_transmit,
  desc: selection?.content_transmit,
  thumb: selection?.image_transmit,
})

/** Creates a block with the visits to a selection and the bookings in it, the latest first. */
export const visitsTo = (object_id: Id | undefined) =>
  blockMixin(async () => (await api.getClientIntentionView({ object_type: 'choose_rooms', object_id })).data ?? [])

/** Shortens a count: 9999, "1.2万", "1.5亿". */
export function shortCount(count: number): string {
  if (count >= 1e8) return `${Math.round(count / 1e7) / 10}亿`
  return count >= 1e4 ? `${Math.round(count / 1e3) / 10}万` : String(count)
}
