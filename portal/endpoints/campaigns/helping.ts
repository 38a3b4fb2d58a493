/** Shared by lucky draws and red envelopes: both end at some time, and friends can help. */
import { users } from '../../city/users'
import { refuse, timeOf, type Context, type Db, type Row, type Table } from '../../core'
import type { Help } from '../../office/draws-and-envelopes'

/** Returns the activity in the body. Refuses the request if it is over. */
export function running<T extends Row & { end_time?: string }>(context: Context, activities: Table<T>): T {
  const activity = activities.get(context, context.body.activity_id)
  return timeOf(activity.end_time ?? '') < Date.now() ? refuse('活动已经结束') : activity
}

/** Returns a user's helpers, oldest first. */
export const helpsFor = (db: Db, helps: Table<Help>, activity: unknown, target: unknown) =>
  helps
    .all(db)
    .filter(({ activity_id, target_uid }) => activity_id === Number(activity) && target_uid === Number(target))
    .sort((one, other) => one.id - other.id)

export function faceOf(db: Db, id: number) {
  const { avatar, nickname } = users.get(db, id)
  return { id, avatar, nickname }
}

/** Returns the helpers of the query's `target_uid`, by default those of the logged-in user. */
export function helpers(context: Context, helps: Table<Help>) {
  const { activity_id, target_uid = context.me().id } = context.query
  return helpsFor(context, helps, activity_id, target_uid).map((help) => ({
    ...help,
    user: faceOf(context, help.user_id),
  }))
}

export function help(context: Context, helps: Table<Help>, activity_id: number, team_helped = 1) {
  const user_id = context.me().id
  const target_uid = users.find(context, context.body.target_uid)?.id ?? refuse('好友不存在')
  if (target_uid === user_id) refuse('不能为自己助力')
  if (helpsFor(context, helps, activity_id, target_uid).some((row) => row.user_id === user_id)) refuse('您已经助力过了')
  helps.insert(context, { activity_id, user_id, target_uid, team_helped })
}
