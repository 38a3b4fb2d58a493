/*
 * Sets up a user's prize history from three connected parts: a list filtered by user id, tabs
 * built on that same list for `redeem_status`, and a card that describes how a row is displayed.
 */
import type { ListLoader } from '@/api'
import type { WonPrize } from '@/api/records/own'
import { useUsersStore } from '@/store'
import type { Fact, RecordCard } from '@/utils'
import { listMixin } from './list'
import { tabsMixin } from './tabs'

/**
 * Shared by the last tab and the badge, so both treat the same status as invalid.
 */
const INVALID = 4

/** Returns the props of `v-office-list` for the prizes that the user has won in a game. `more` adds lines to each prize. */
export function prizeLog<Row extends WonPrize>(
  loadFun: ListLoader<Row>,
  title: RecordCard<Row>['title'],
  more: Fact<Row>[] = [],
) {
  // The id is read once, when `prizeLog` is called.
  const page = listMixin({ loadFun, filterDefaultParams: { user_id: useUsersStore().getUserinfoId } })
  const tabs = tabsMixin(page, {
    field: 'redeem_status',
    list: [
      { title: '未兑现', key: 1 },
      { title: '已兑现', key: 2 },
      { title: '已过期', key: 3 },
      { title: '无效', key: INVALID },
    ],
  })
  const card: RecordCard<Row> = {
    title,
    // `Number` makes "4" and 4 both grey. Any other status is red, even a missing one, which
    // becomes NaN.
    badge: (row) => ({ title: row.redeem_status_title, tone: Number(row.redeem_status) === INVALID ? 'grey' : 'red' }),
    facts: [
      { label: '中奖等级', value: (row) => row.prize_title },
      { label: '中奖礼品', value: (row) => row.prize_desc },
      { label: '兑奖开始时间', value: (row) => row.redeem_start_time },
      { label: '兑奖结束时间', value: (row) => row.redeem_end_time },
      ...more,
    ],
  }
  return { page, tabs, card }
}
