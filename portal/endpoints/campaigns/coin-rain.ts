import { users, usersOf } from '../../city/users'
import { dateTime, dayOf, hoursAgo, list, refuse, table, type Context, type Endpoints } from '../../core'

/** The one coin rain: on the home page, and on the pages of these projects. */
const RAIN = { id: 1, projects: [1, 2] }

const PRIZES = [
  { prize_title: '三等奖', prize_desc: '20元话费充值卡' },
  { prize_title: '二等奖', prize_desc: '品牌电饭煲一台' },
  { prize_title: '幸运奖', prize_desc: '售楼处定制雨伞一把' },
  { prize_title: '一等奖', prize_desc: '2000元购房抵用券' },
]

const winning = (id: number, user_id: number, created_at: string) => ({
  id,
  user_id,
  activity_id: RAIN.id,
  created_at,
  ...PRIZES[id % PRIZES.length]!,
})

const winnings = table<ReturnType<typeof winning>>('CoinWinning', (db) =>
  usersOf(db, 'adviser').map((user, at, all) => winning(at + 1, user.id, hoursAgo((all.length - at) ** 2 / 10))),
)

function drawPrize(context: Context) {
  const user = context.me()
  if (Number(context.body.activity_id) !== RAIN.id) refuse('活动不存在')
  const all = winnings.all(context)
  const now = dateTime()
  if (all.some((row) => row.user_id === user.id && dayOf(row.created_at) === dayOf(now))) refuse('今日抽奖次数已用完')
  return winnings.insert(context, winning(all.length + 1, user.id, now))
}

/** What keeps visitors on a page or brings them back: the coin rain. */
export const engagement: Endpoints = {
  'GET plugin/coins/is-show': ({ query: { object_id } }) => ({
    is_show: !object_id || RAIN.projects.includes(Number(object_id)) ? RAIN.id : 0,
  }),
  'GET plugin/coins/winning/list': list(winnings, {
    order: 'id.desc',
    view: (row, context) => ({ ...row, user: { nickname: users.find(context, row.user_id)?.nickname } }),
  }),
  'POST plugin/coins/join/do': drawPrize,
}
