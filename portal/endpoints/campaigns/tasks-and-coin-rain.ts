import { createDecipheriv, createHash } from 'node:crypto'
import { users, usersOf } from '../../city/users'
import { dateTime, dayOf, hoursAgo, list, refuse, reply, state, table, type Context, type Endpoints } from '../../core'

/** Shared with the app's build settings. */
const TASK_CIPHER_IV = process.env.VITE_TASK_CIPHER_IV || 'TenvaraDemoIv016'
const TASK_POINTS = 5

/** "user id-task id-day" of every browse task that is done. */
const finishedTasks = state(() => new Set<string>())

/** The task as it was before the app enciphered it for this user; empty for anything else. */
function decipherTask(parameter: string, userId: number): string {
  const fromBase64 = (text: string) => Buffer.from(text, 'base64')
  try {
    const key = createHash('md5').update(String(userId)).digest('hex').slice(0, 16)
    const cipher = createDecipheriv('aes-128-cbc', key, TASK_CIPHER_IV).setAutoPadding(false)
    const padded = Buffer.concat([cipher.update(fromBase64(fromBase64(parameter).toString())), cipher.final()])
    return String(JSON.parse(fromBase64(padded.toString().replaceAll('\0', '')).toString()))
  } catch {
    return ''
  }
}

function endTask(context: Context) {
  const user = context.me()
  const [taskId, openedAt, userId, seconds] = decipherTask(context.query.task ?? '', user.id).split('-')
  if (Number(userId) !== user.id) refuse('任务参数错误')
  if (Date.now() < Number(openedAt) + Number(seconds) * 1000) refuse('浏览时长不足')
  const mark = `${user.id}-${taskId}-${dayOf(dateTime())}`
  if (finishedTasks(context).has(mark)) refuse('该任务今日已完成')
  finishedTasks(context).add(mark)
  user.point += TASK_POINTS
  return reply({ message: `任务完成，获得${TASK_POINTS}积分` })
}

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

const landSubscribers = state(() => new Set<number>())

/** What keeps visitors on a page or brings them back: browse tasks, the coin rain, news of land auctions. */
export const engagement: Endpoints = {
  'GET task/end': endTask,
  'GET plugin/coins/is-show': ({ query: { object_id } }) => ({
    is_show: !object_id || RAIN.projects.includes(Number(object_id)) ? RAIN.id : 0,
  }),
  'GET plugin/coins/winning/list': list(winnings, {
    order: 'id.desc',
    view: (row, context) => ({ ...row, user: { nickname: users.find(context, row.user_id)?.nickname } }),
  }),
  'POST plugin/coins/join/do': drawPrize,
  'POST vendue/intention/create': (context) => {
    const { id } = context.me()
    if (landSubscribers(context).has(id)) refuse('您已订阅，请勿重复订阅')
    landSubscribers(context).add(id)
    return reply({ message: '订阅成功' })
  },
}
