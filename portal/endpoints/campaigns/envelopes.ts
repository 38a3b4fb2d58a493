/*
 * Lets a user open a red envelope and then move its amount to the wallet. Friends' help collects
 * points, `open` checks the conditions and stores an opening with status 0, and `pick` sets that
 * status to 1 and pays. The counts and sums shown with an envelope are computed from the openings
 * and helps at each request, so they need no upkeep.
 */
import type { EnvelopeRecord } from '@/api/records/campaign'
import { envelopes, PASSPHRASE } from '../../city/campaigns'
import { get, list, refuse, reply, type Context, type Db, type Endpoints } from '../../core'
import { amountFor, envelopeHelps, openings } from '../../office/draws-and-envelopes'
import { faceOf, help, helpers, helpsFor, running } from './helping'

/**
 * Stored as `team_helped` of each help. An envelope that needs 5 points thus takes three helpers.
 */
const POINTS_A_HELP = 2

const openingsOf = (db: Db, id: unknown) => openings.all(db).filter(({ activity_id }) => activity_id === Number(id))
const ownOpening = (context: Context, id: unknown) =>
  openingsOf(context, id).find(({ user_id }) => user_id === context.me().id)
/**
 * A missing user becomes NaN, which equals no id, so the sum is 0 for visitors and for links
 * without `share_from`.
 */
const pointsOf = (db: Db, id: number, user: unknown) =>
  helpsFor(db, envelopeHelps, id, user).reduce((sum, { team_helped }) => sum + team_helped, 0)

function view(envelope: EnvelopeRecord, context: Context): EnvelopeRecord {
  const opened = openingsOf(context, envelope.id)
  const picked = opened.filter(({ envelope_status }) => envelope_status)
  return {
    ...envelope,
    joiner_count: opened.length,
    picker_count: picked.length,
    picked_amount: picked.reduce((sum, { envelope_amount }) => sum + Number(envelope_amount), 0).toFixed(2),
    team_helped: pointsOf(context, envelope.id, context.user?.id),
    share_team_helped: pointsOf(context, envelope.id, context.query.share_from),
  }
}

/** Opens an envelope. The amount is in the response's message. */
function open(context: Context) {
  const user_id = context.me().id
  const { id, envelope_type, team_help_count } = running(context, envelopes)
  // Type 1 needs the passphrase, type 2 needs the points, and any other type needs both.
  if (envelope_type !== 2 && context.body.envelope_code !== PASSPHRASE) refuse('口令错误')
  if (envelope_type !== 1 && pointsOf(context, id, user_id) < Number(team_help_count)) refuse('红包点还没有集满')
  // One opening per user and envelope. `ownOpening` relies on this, as it returns the first match.
  if (ownOpening(context, id)) refuse('您已经拆过这个红包了')
  const envelope_amount = amountFor(id, user_id)
  openings.insert(context, { activity_id: id, user_id, envelope_amount, envelope_status: 0 })
  return reply({ message: envelope_amount })
}

function pick(context: Context) {
  const user = context.me()
  const opening = ownOpening(context, context.body.activity_id)
  // Refuses both a user who has not opened the envelope and one who has already been paid, so an
  // amount is credited once.
  if (!opening || opening.envelope_status) refuse('没有可领取的红包')
  opening.envelope_status = 1
  // Rounding to cents keeps floating-point remainders out of the balance: 0.1 + 0.2 is stored as
  // 0.3.
  user.balance = Number((user.balance + Number(opening.envelope_amount)).toFixed(2))
  return reply({ message: `${opening.envelope_amount}元已存入您的钱包` })
}

export const redEnvelopes: Endpoints = {
  'GET plugin/envelope/house-activity': list(envelopes, { fields: { house_id: ({ house_ids }) => house_ids } }),
  'GET plugin/envelope/get': get(envelopes, { view }),
  'GET plugin/envelope/records': list(openings, {
    by: ['activity_id'],
    view: (row, db) => ({
      ...row,
      user: faceOf(db, row.user_id),
      envelope_status_title: row.envelope_status ? '已领取' : '待领取',
    }),
  }),
  'GET plugin/envelope/helpers': (context) => helpers(context, envelopeHelps),
  'POST plugin/envelope/help': (context) => help(context, envelopeHelps, running(context, envelopes).id, POINTS_A_HELP),
  'POST plugin/envelope/open': open,
  'POST plugin/envelope/pick': pick,
}
