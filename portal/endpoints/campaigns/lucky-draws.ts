/*
 * Runs the lucky draws: counts a user's remaining turns, draws a prize and lists winnings and
 * helpers. The turns are not stored but computed from bookings, helps and the draws made. Each
 * draw therefore has to be recorded in `drawsMade`, which both uses up a turn and moves the user
 * on to another prize.
 */
import { draws, type Draw } from '../../city/campaigns'
import { inTurn } from '../../city/sketching'
import { users } from '../../city/users'
import { daysAgo, get, inDays, list, refuse, type Context, type Endpoints } from '../../core'
import { drawHelps, drawsMade } from '../../office/draws-and-envelopes'
import { appointments } from '../../office/leads'
import { prizes, REDEEM_TITLES } from '../../office/prizes'
import { help, helpers, helpsFor, running } from './helping'

const madeBy = (context: Context, { id }: Draw) =>
  drawsMade.all(context).filter(({ activity_id, user_id }) => activity_id === id && user_id === context.me().id).length

/** Returns the draws left: for the visit, bookings and complete teams, minus the used ones. -1 means unlimited. */
function timesLeft(context: Context, draw: Draw) {
  const me = context.me().id
  // -1 is truthy, so the check in `drawPrize` lets unlimited draws pass.
  if (draw.unlimited) return -1
  const bookings = appointments.all(context).filter((row) => row.user_id === me && Number(row.from_tag_id) === draw.id)
  // Incomplete teams earn nothing: 7 helpers with a limit of 3 make 2 teams.
  const teams = Math.floor(helpsFor(context, drawHelps, draw.id, me).length / Number(draw.team_award_limit))
  // With 1 turn for the visit, 2 bookings at 1 each and 2 teams at 1 each, a user has earned 5
  // turns. After 2 draws, 3 are left.
  const earned =
    Number(draw.visit_minapp_award_times) +
    bookings.length * Number(draw.appointment_award_times) +
    teams * Number(draw.team_award_times)
  return earned - madeBy(context, draw)
}

/** Draws every third prize in turn, so that a user who draws repeatedly sees all prizes. */
function drawPrize(context: Context) {
  const draw = running(context, draws)
  if (!timesLeft(context, draw)) refuse('抽奖次数已用完')
  // The positions are 5, 8, 11 and so on. All prizes get their turn only if their number is not a
  // multiple of 3. The count has to be read before the new draw is inserted.
  const prize = inTurn(draw.prizes, 5 + madeBy(context, draw) * 3)
  const play = { activity_id: draw.id, user_id: context.me().id }
  drawsMade.insert(context, play)
  // The default prize uses up a turn, but does not appear among the winnings.
  if (!prize.is_default)
    prizes.insert(context, {
      ...play,
      lottery: { id: draw.id, title: draw.title },
      prize_title: prize.title ?? '',
      prize_desc: prize.desc ?? '',
      redeem_status: 1,
      redeem_start_time: daysAgo(0),
      redeem_end_time: inDays(30),
    })
  return { prize_id: prize.id }
}

export const luckyDraws: Endpoints = {
  'GET lottery/get': get(draws),
  'GET lottery/join/times': (context) => ({
    left_join_times: timesLeft(context, draws.get(context, context.query.activity_id)),
  }),
  'POST lottery/join/do': drawPrize,
  // Returns only the newest team.
  'GET lottery/join/helper'(context) {
    const all = helpers(context, drawHelps)
    // `p` is the team size. With 7 helpers and a size of 3, the remainder 1 returns the last
    // helper. With 6, the remainder 0 falls back to 3 and returns the last full team.
    return all.slice(-(all.length % Number(context.query.p) || Number(context.query.p)))
  },
  'POST lottery/join/help'(context) {
    help(context, drawHelps, running(context, draws).id)
    return { message: '感谢你的助力' }
  },
  'GET lottery/winning/list': list(prizes, {
    by: ['activity_id', 'user_id', 'redeem_status'],
    // Masks the fourth to seventh digit of the phone number: 13812345678 becomes 138****5678.
    view: (prize, db) => ({
      ...prize,
      redeem_status_title: REDEEM_TITLES[prize.redeem_status],
      user: { phone: users.find(db, prize.user_id)?.phone.replace(/(?<=^\d{3})\d{4}/, '****') },
    }),
  }),
}
