/*
 * Runs the coin rain: tells a page whether to show it, draws prizes, and lists the winnings
 * publicly and for their owner. All of this works on one table, which starts with generated rows
 * and grows by one row per draw. The id of a row also decides its prize, so nothing here is
 * random.
 */
import { accounts, users, usersOf } from '../../city/users'
import {
  dateTime,
  dayOf,
  daysAgo,
  hoursAgo,
  HOUR,
  list,
  mine,
  timeOf,
  refuse,
  table,
  type Context,
  type Endpoints,
} from '../../core'
import { REDEEM_TITLES } from '../../office/prizes'

/** The only coin rain. It is on the home page and on the pages of these projects. */
const RAIN = { id: 1, projects: [1, 2] }

const PRIZES = [
  { prize_title: '三等奖', prize_desc: '20元话费充值卡' },
  { prize_title: '二等奖', prize_desc: '品牌电饭煲一台' },
  { prize_title: '幸运奖', prize_desc: '售楼处定制雨伞一把' },
  { prize_title: '一等奖', prize_desc: '2000元购房抵用券' },
]

/**
 * The prize follows from the id: id 1 gets the second prize of the list, and id 4 gets the first,
 * as 4 % 4 is 0.
 */
const winning = (id: number, user_id: number, created_at: string, redeem_status = 1) => ({
  id,
  user_id,
  activity_id: RAIN.id,
  created_at,
  redeem_status,
  ...PRIZES[id % PRIZES.length]!,
})

const winnings = table<ReturnType<typeof winning>>('CoinWinning', (db) => {
  // The member's five winnings are 42, 32, 22, 12 and 2 days old and cover all four statuses, so
  // that each status filter finds something.
  const earlier = [3, 4, 2, 1, 1].map((status, at) =>
    winning(at + 1, accounts.member.id, daysAgo(42 - at * 10), status),
  )
  // Ids continue after the member's rows. With three advisers the ages are 0.9, 0.4 and 0.1 hours,
  // so higher ids are newer here.
  const lately = usersOf(db, 'adviser').map((user, at, all) =>
    winning(earlier.length + at + 1, user.id, hoursAgo((all.length - at) ** 2 / 10)),
  )
  return [...earlier, ...lately]
})

/** Adds where and until when the prize can be collected. The smallest prize has no hotline. */
const redeemable = (row: ReturnType<typeof winning>) => ({
  ...row,
  activity_info: { title: '新年红包雨' },
  redeem_status_title: REDEEM_TITLES[row.redeem_status],
  redeem_start_time: row.created_at,
  redeem_end_time: dateTime(timeOf(row.created_at) + 30 * 24 * HOUR),
  redeem_address: '春风里售楼处一楼前台',
  redeem_desc: '凭本页和本人手机号领取，逾期作废',
  redeem_tel: row.prize_title === '三等奖' ? '' : '4000000000',
})

function drawPrize(context: Context) {
  const user = context.me()
  if (Number(context.body.activity_id) !== RAIN.id) refuse('活动不存在')
  const all = winnings.all(context)
  const now = dateTime()
  // One draw per calendar day, not per 24 hours: a draw at 23:59 does not block one at 00:01.
  if (all.some((row) => row.user_id === user.id && dayOf(row.created_at) === dayOf(now))) refuse('今日抽奖次数已用完')
  return winnings.insert(context, winning(all.length + 1, user.id, now))
}

/** The coin rain. */
export const engagement: Endpoints = {
  'GET plugin/coins/is-show': ({ query: { object_id } }) => ({
    is_show: !object_id || RAIN.projects.includes(Number(object_id)) ? RAIN.id : 0,
  }),
  'GET plugin/coins/winning/list': list(winnings, {
    order: 'id.desc',
    view: (row, context) => ({ ...row, user: { nickname: users.find(context, row.user_id)?.nickname } }),
  }),
  'GET plugin/admin/coins/winning/list': list(winnings, {
    where: mine,
    by: ['redeem_status'],
    order: 'id.desc',
    view: redeemable,
  }),
  'POST plugin/coins/join/do': drawPrize,
}
