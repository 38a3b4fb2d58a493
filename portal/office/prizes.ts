/*
 * Builds the won prizes from a fixed list of winners, all attached to one lucky draw. That draw is
 * read from the database, and each winner's prize is matched by title to a prize on its wheel to
 * obtain the description. REDEEM_TITLES words the status numbers used in the rows.
 */
import { draws } from '../city/campaigns'
/** The prizes that were won in lucky draws. */
import { cases } from '../city/cases'
import { accounts } from '../city/users'
import { daysAgo, inDays, table } from '../core'

export const REDEEM_TITLES: Record<number, string> = { 1: '未兑现', 2: '已兑现', 3: '已过期', 4: '无效' }

const { member, memberWithoutIm, memberWithoutVip, memberUpgradePending, memberUpgradeRefused } = accounts

/** The winners of the wheel, each with the title of a prize on it. */
const WINNERS: [winner: { id: number }, prize_title: string, redeem_status: number, daysAgo: number][] = [
  [member, '电饭煲', 1, 1],
  [memberWithoutVip, '100积分', 1, 2],
  [member, '乔迁礼盒', 1, 3],
  [memberUpgradeRefused, '现金红包', 1, 5],
  [member, '50元话费', 2, 12],
  [memberWithoutIm, '智能手机', 2, 16],
  [member, '购房抵用券', 4, 20],
  [memberUpgradePending, '乔迁礼盒', 2, 24],
  [member, '现金红包', 3, 45],
]

export const prizes = table('LotteryWinning', (db) => {
  const { id, title, prizes: onWheel } = draws.get(db, cases.draw.wheel)
  // The redeem period ends 30 days after the win: a prize won 24 days ago has 6 left, while the
  // one from 45 days ago gets inDays(-15), in line with its status 3.
  return WINNERS.map(([winner, prize_title, redeem_status, ago], at) => ({
    id: at + 1,
    user_id: winner.id,
    activity_id: id,
    lottery: { id, title },
    prize_title,
    prize_desc: onWheel.find((prize) => prize.title === prize_title)?.desc ?? '',
    redeem_status,
    redeem_start_time: daysAgo(ago),
    redeem_end_time: inDays(30 - ago),
    created_at: daysAgo(ago),
  }))
})
