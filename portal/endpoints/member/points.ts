import { createDecipheriv, createHash } from 'node:crypto'
import type { ClockLogRecord } from '@/api/records/points'
import { users } from '../../city/users'
import { dayOf, daysAgo, list, mine, refuse, reply, times, type Context, type Endpoints, type Sent } from '../../core'
import { finishedTasks, movePoints, pointLogs, SIGN_IN_RULE, signIns, tasks } from '../../office/points'

/** The initialization vector, as in the app's build settings. */
const TASK_CIPHER_IV = process.env.VITE_TASK_CIPHER_IV || 'TenvaraDemoIv016'

/** How far the clock of a phone may be ahead of the portal's, in milliseconds. */
const CLOCK_TOLERANCE = 3000

/** Whether one of the rows is the user's and was created so many days ago. */
const didOn = (context: Context, rows: { user_id: number; created_at: string }[], ago = 0) =>
  rows.some((row) => mine(row, context) && dayOf(row.created_at) === dayOf(daysAgo(ago)))

const signedIn = (context: Context, ago = 0) => didOn(context, signIns.all(context), ago)

const isDone = (context: Context, taskId: number) =>
  didOn(
    context,
    finishedTasks.all(context).filter(({ task_id }) => task_id === taskId),
  )

/** Returns the number of consecutive days with a sign-in, up to yesterday. */
function earlierDays(context: Context) {
  let days = 0
  while (signedIn(context, days + 1)) days++
  return days
}

const streak = (context: Context) => earlierDays(context) + Number(signedIn(context))

/** Returns the points for the `nth` sign-in in a row. */
const awardFor = (nth: number) =>
  Math.max(SIGN_IN_RULE.value, ...SIGN_IN_RULE.extra.map((step) => (nth >= step.coherent_days ? step.award_points : 0)))

function clockLog(context: Context): Sent<ClockLogRecord> {
  const clock_day_point = times(7, (day) => awardFor(earlierDays(context) + day))
  return {
    has_clocked: signedIn(context),
    user_point: context.me().point,
    coherent_days: streak(context),
    award_point: clock_day_point[0],
    clock_day_point,
    clock_rule: SIGN_IN_RULE,
    task_list: tasks.all(context).map((task) => ({
      ...task,
      task_status: isDone(context, task.id),
      object:
        task.object_type === 'users' ? { account_type: users.get(context, task.bind_param).account_type_key } : null,
    })),
  }
}

function signIn(context: Context) {
  if (signedIn(context)) refuse('今天已经签到过了')
  signIns.insert(context, { user_id: context.me().id })
  movePoints(context, context.me(), awardFor(streak(context)), '每日签到')
  return reply({ message: '签到成功' })
}

/** Decrypts a task, which the app has encrypted for this user. Returns an empty string if that is not possible. */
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
  const [taskId, openedAt, userId] = decipherTask(context.query.task ?? '', user.id).split('-')
  if (Number(userId) !== user.id) refuse('任务参数错误')
  const { id: task_id, duration, award_point_value } = tasks.get(context, taskId)
  if (Date.now() + CLOCK_TOLERANCE < Number(openedAt) + duration * 1000) refuse('浏览时长不足')
  if (isDone(context, task_id)) refuse('该任务今日已完成')
  finishedTasks.insert(context, { user_id: user.id, task_id })
  movePoints(context, user, award_point_value, '完成浏览任务')
  return reply({ message: `任务完成，获得${award_point_value}积分` })
}

/** The daily sign-in, the browse tasks, and the record of points. */
export const points: Endpoints = {
  'GET user/clock/logs': clockLog,
  'GET user/clock/clock-days': (context) => ({ days: streak(context) }),
  'POST user/clock/mark': signIn,
  'GET task/end': endTask,
  'GET user/point': list(pointLogs, { where: mine, size: 15 }),
}
