import type { ListTab } from '@/mixin'
import { formatTime, hasPassed, timeOf, type Time } from '@/utils'

const SOON = 72 * 3_600_000

export const isNear = (time: Time) => !hasPassed(time) && timeOf(time) - Date.now() < SOON

/** Returns the tabs of a list of vouchers. "已过期" has those that had expired when the page was opened. */
export const voucherTabs = (): ListTab[] => [
  { title: '未使用', params: { status: 0 } },
  { title: '已使用', params: { status: 1 } },
  { title: '已过期', params: { status: 0, date_valid: `lt:${formatTime(Date.now(), 'y-m-d h:i:s')}` } },
]
