/*
 * Runs votes: shows projects and their entries, and accepts ballots within the project's limits.
 * Two records are kept for each vote cast: a ballot, which the limits are checked against, and the
 * counter `votes` on the entry, which rankings and totals are read from. `pick` has to update
 * both, or the limits and the displayed numbers drift apart.
 */
import type { VoteObjectRecord, VoteProjectRecord } from '@/api/records/vote'
import { houseOf } from '../../answers/houses'
import {
  ballots,
  contestantOf,
  voteEntries,
  voteProjects,
  type Ballot,
  type VoteEntry,
  type VoteProject,
} from '../../city/votes'
import {
  dateTime,
  get,
  paged,
  refuse,
  reply,
  timeOf,
  type Context,
  type Db,
  type Endpoints,
  type Sent,
} from '../../core'
import { solvesCaptcha } from '../site/verification'

/** The number of votes per user if the vote has no limit. */
const MOST = 99

const entriesOf = (db: Db, id: number) => voteEntries.all(db).filter(({ project_id }) => project_id === id)

function projectView(project: VoteProject, db: Db): VoteProjectRecord {
  const entries = entriesOf(db, project.id)
  return { ...project, objects_count: entries.length, votes: entries.reduce((sum, { votes }) => sum + votes, 0) }
}

/**
 * The id's meaning depends on the kind: a house for `houses`, otherwise a contestant. Copying just
 * these fields keeps the rest of the record out of the response. Fields that a kind lacks are
 * undefined.
 */
function objectOf(db: Db, kind: string, id: number): Sent<VoteObjectRecord['object']> | null {
  const found = kind === 'houses' ? houseOf(db, id) : contestantOf(db, kind, id)
  if (!found) return null
  const { dj, min_mj, max_mj, date_kp, address, avatar } = found as NonNullable<VoteObjectRecord['object']>
  return { id, dj, min_mj, max_mj, date_kp, address, avatar }
}

function entryView(entry: VoteEntry, context: Context): Sent<VoteObjectRecord> {
  const { object_type } = voteProjects.get(context, entry.project_id)
  // The ranking is one more than the number of entries with more votes, so ties share a rank: 9,
  // 7, 7 and 3 votes give ranks 1, 2, 2 and 4.
  return {
    ...entry,
    object_type,
    object: objectOf(context, object_type, entry.object_id),
    ranking: entriesOf(context, entry.project_id).filter(({ votes }) => votes > entry.votes).length + 1,
    auth_voted: ballots
      .all(context)
      .filter((ballot) => ballot.entry_id === entry.id && ballot.user_id === context.user?.id).length,
  }
}

/** Returns the id of the voter. All visitors count as one, because in the demo they have the same IP address. */
const voterOf = (context: Context, { config }: VoteProject) =>
  config.vote_auth_limit === 'ip' ? (context.user?.id ?? 0) : context.me().id

/** The length of the day and of the hour at the start of a time such as "2024-05-01 09:30:00". */
const [DAY, HOUR] = [10, 13]
/**
 * Compares the start of the times, so it means the calendar day or hour, not a sliding window. A
 * ballot from 09:59 no longer counts at 10:00.
 */
const isOfThis = (length: number) => (ballot: Ballot) =>
  ballot.created_at.slice(0, length) === dateTime().slice(0, length)

/** Returns the user's votes that count towards the limit. */
function spent(context: Context, project: VoteProject) {
  const voter = voterOf(context, project)
  const own = ballots.all(context).filter(({ user_id, project_id }) => user_id === voter && project_id === project.id)
  // Limit type 0 counts ballots over the whole vote, any other number just today's. The repeat
  // check in `pick` uses the same list, so with a daily limit the same entry can be chosen again
  // the next day.
  return Number(project.config.vote_limit_type) ? own.filter(isOfThis(DAY)) : own
}

/**
 * A limit of 0 or none becomes `MOST`. The result does not go below 0, even if more ballots exist
 * than the limit allows.
 */
const restOf = (context: Context, project: VoteProject) =>
  Math.max((Number(project.config.vote_limit) || MOST) - spent(context, project).length, 0)

function pick(context: Context) {
  const entry = voteEntries.get(context, context.body.object_id)
  const project = voteProjects.get(context, entry.project_id)
  const { code_type, vote_repeat, voted_limit_hour, voted_limit_day } = project.config
  // The ballots of all voters for this entry, for the hourly and daily caps below. The voter's own
  // limit is checked separately by `restOf`.
  const received = ballots.all(context).filter(({ entry_id }) => entry_id === entry.id)

  // All checks come before the first write, so a refused vote changes nothing.
  if (timeOf(project.begin_time) > Date.now()) refuse('活动尚未开始')
  if (timeOf(project.end_time) < Date.now()) refuse('活动已结束')
  if (!restOf(context, project)) refuse('投票次数已用完')
  if (Number(code_type) === 1 && !solvesCaptcha(context, context.body)) refuse('validation.captcha_api')
  if (!Number(vote_repeat) && spent(context, project).some(({ entry_id }) => entry_id === entry.id))
    refuse('不能重复投给同一对象')
  // A cap of 0 or none becomes Infinity and never refuses. With a cap of 10, the tenth vote of the
  // hour is accepted and the eleventh refused.
  if (received.filter(isOfThis(HOUR)).length >= (Number(voted_limit_hour) || Infinity))
    refuse('该对象本小时获票已达上限')
  if (received.filter(isOfThis(DAY)).length >= (Number(voted_limit_day) || Infinity)) refuse('该对象今日获票已达上限')

  ballots.insert(context, { user_id: voterOf(context, project), project_id: project.id, entry_id: entry.id })
  entry.votes++
  return reply({ message: '投票成功' })
}

export const votes: Endpoints = {
  'GET vote/project/get': get(voteProjects, { view: projectView }),
  'GET vote/project/rest': (context) => ({ rest: restOf(context, voteProjects.get(context, context.query.id)) }),
  // The query's `id` is the id of the vote.
  'GET vote/object/list': (context) =>
    paged(context, entriesOf(context, Number(context.query.id)), {
      fields: { id: (row) => row.project_id },
      view: entryView,
    }),
  'GET vote/object/get': get(voteEntries, {
    view: (entry, context) => ({
      ...entryView(entry, context),
      project: projectView(voteProjects.get(context, entry.project_id), context),
    }),
  }),
  'POST vote/pick': pick,
}
