/** What has been won in the lucky draws. */
import { accounts } from '../city/users'
import { daysAgo, inDays, table } from '../core'

export const REDEEM_TITLES: Record<number, string> = { 1: '未兑现', 2: '已兑现', 3: '已过期', 4: '无效' }

const PRIZES: [prize_title: string, prize_desc: string, redeem_status: number, daysAgo: number][] = [
  ['二等奖', '品牌电饭煲一台', 1, 1],
  ['幸运奖', '乔迁礼盒一份', 1, 3],
  ['三等奖', '50元话费充值卡', 2, 12],
  ['幸运奖', '售楼处定制雨伞一把', 3, 45],
  ['一等奖', '2000元购房抵用券', 4, 20],
]

export const prizes = table('LotteryWinning', () =>
  PRIZES.map(([prize_title, prize_desc, redeem_status, ago], at) => ({
    id: at + 1,
    user_id: accounts.member.id,
    activity_id: 1,
    lottery: { id: 1, title: '幸运大转盘' },
    prize_title,
    prize_desc,
    redeem_status,
    redeem_start_time: daysAgo(ago),
    redeem_end_time: inDays(30 - ago),
    created_at: daysAgo(ago),
  })),
)
