/** Points, and the daily sign-ins and browse tasks that earn them. */
import { cases } from '../city/cases'
import { inTurn } from '../city/sketching'
import { accounts, type User } from '../city/users'
import { daysAgo, table, times, type Db } from '../core'

interface Earned {
  id: number
  user_id: number
  created_at: string
}

/**
 * The amount and its direction are kept apart: point holds the magnitude and mode the sign, so a
 * deduction of 200 is stored as point 200 with mode 1.
 */
interface PointLog extends Earned {
  /** 1 for a deduction. */
  mode: number
  point: number
  scene_title: string
}

const { member, agent, adviser } = accounts

const SCENES: [scene_title: string, point: number, mode: number][] = [
  ['每日签到', 5, 0],
  ['每日签到', 5, 0],
  ['完成浏览任务', 10, 0],
  ['订单积分抵扣', 200, 1],
  ['发表点评', 20, 0],
]

export const pointLogs = table<PointLog>('UserPoint', () =>
  times(24, (id) => {
    // Ids start at 1 and each step is a little over a day, so row 1 lies 1.02 days back and row 24
    // lies 24.48 days back.
    const [scene_title, point, mode] = inTurn(SCENES, id)
    return { id, user_id: member.id, scene_title, point, mode, created_at: daysAgo(id * 1.02) }
  }),
)

/** Adds points to a user's account, or deducts them if the number is negative. */
export function movePoints(db: Db, user: User, points: number, scene_title: string) {
  // The balance and the log row change together here; changing user.point elsewhere would leave
  // the log out of step.
  user.point += points
  pointLogs.insert(db, { user_id: user.id, mode: Number(points < 0), point: Math.abs(points), scene_title })
}

/** The account "member" has signed in on the last two days, "agent" on the last seven and today. */
export const signIns = table<Earned>('UserClock', () =>
  [
    ...times(2, (day) => ({ user_id: member.id, created_at: daysAgo(day) })),
    ...times(8, (day) => ({ user_id: agent.id, created_at: daysAgo(day - 1) })),
  ].map((row, at) => ({ id: at + 1, ...row })),
)

/**
 * The extra awards are not sorted by coherent_days (7, 3, 10), so code that looks for the next one
 * cannot rely on their order.
 */
export const SIGN_IN_RULE = {
  value: 5,
  extra: [
    { coherent_days: 7, award_points: 20 },
    { coherent_days: 3, award_points: 10 },
    { coherent_days: 10, award_points: 30 },
  ],
}

/**
 * A row's position gives its task id in the table below, so new rows belong at the end:
 * finishedTasks refers to task 1, the first row.
 */
const TASKS: [title: string, object_type: string, object_id: number, seconds: number, points: number][] = [
  ['浏览楼盘', 'houses', cases.house.complete, 15, 5],
  ['浏览二手房', 'sales', cases.sale.complete, 5, 5],
  ['浏览出租房', 'rents', cases.rent.complete, 15, 5],
  ['阅读资讯', 'news', cases.news.richText, 30, 10],
  ['浏览经纪人店铺', 'users', agent.id, 10, 3],
  ['浏览置业顾问店铺', 'users', adviser.id, 10, 3],
  ['浏览热门楼盘', 'houses', cases.house.redPacket, 0, 5],
]

export const tasks = table('Task', () =>
  TASKS.map(([task_type_title, object_type, bind_param, duration, award_point_value], at) => ({
    id: at + 1,
    task_type_title,
    object_type,
    bind_param,
    duration,
    award_point_value,
  })),
)

export const finishedTasks = table<Earned & { task_id: number }>('TaskLog', () => [
  { id: 1, user_id: member.id, task_id: 1, created_at: daysAgo(0) },
])
