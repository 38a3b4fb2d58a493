/*
 * Puts together the figures for a member's home when it is requested. WAITING lists the open tasks
 * for each account type, either as a fixed number or as a function that counts rows for the
 * current user, and the handler evaluates only the entry of the user's own type. The share figures
 * come from one function, called once for each kind of visit. Other figures are counted from
 * tables, derived from the user's clicks or drawn at random.
 */
import { shopCard } from '../../answers/shops'
import { bookmarks } from '../../city/marks'
import { moments } from '../../city/moments'
import type { User } from '../../city/users'
import { dayOf, daysAgo, list, mine, random, type Context, type Endpoints, type Row, type Table } from '../../core'
import { APPLICATION, memberApplications } from '../../office/channels'
import { clientReports, STAGE, withdrawals } from '../../office/distribution'
import { packages } from '../../office/plans'
import { shares, shareVisits, VISIT } from '../../office/shares'
import { agencyApplications } from '../../office/teams'
import { isOnSite, isOwner } from '../distribution/rights'

/**
 * Gets the context at the time of the request, so that one shared table of tasks can serve all
 * users.
 */
type Count = (context: Context) => number

/**
 * Ties a table to the condition for an open task and returns the function that counts. Nothing is
 * read until that function is called. It also hides the row type, so counts over different tables
 * fit into one record.
 */
const countIn =
  <T extends Row>(rows: Table<T>, waits: (row: T, context: Context) => boolean): Count =>
  (context) =>
    rows.all(context).filter((row) => waits(row, context)).length

/** The number of open tasks by account type. Tasks that cannot be completed in the demo have a fixed number. */
const WAITING: Record<User['account_type_key'], Record<string, Count | number>> = {
  member: { comment_user_to_self: 1 },
  agent: { sale_entrust: 2, sale_appointment: 3 },
  agency: {
    agency_agent_create: countIn(agencyApplications, (row, { me }) => !row.status && row.agency_id === me().id),
    distribution_member_application: countIn(
      memberApplications,
      (row, { me }) => !row.status && row.channel_user_id === me().id,
    ),
  },
  adviser: { company_appointment_house: 2, house_comment: 1 },
  company: {
    company_groupbuy_enroll: 4,
    distribution_commission_application: countIn(
      withdrawals,
      (row, context) => row.status < 2 && isOwner(row, context),
    ),
    distribution_member_application_channel: countIn(
      memberApplications,
      (row, context) => !row.status && row.type === APPLICATION.merchant && isOwner(row, context),
    ),
  },
  admin: { company_red_packet_enroll: 2 },
  resident: {
    distribution_client_update: countIn(
      clientReports,
      (row, context) => [STAGE.reported, STAGE.viewingRecorded].includes(row.status) && isOnSite(row, context),
    ),
  },
}

/** Returns the number of visits to the user's shares in the last seven days, like the statistics page when it opens. */
function sharesOf(context: Context, type: number) {
  // A visit names only its share, not the owner, so the user's shares are needed first to pick the
  // visits by share_id.
  const own = shares.all(context).filter((share) => mine(share, context))
  // Today is one of the seven days, so the period starts six days ago. The counts are added up
  // because one row can stand for several visits.
  return shareVisits
    .all(context)
    .filter((visit) => visit.type === type && visit.day >= dayOf(daysAgo(6)))
    .filter(({ share_id }) => own.some(({ id }) => id === share_id))
    .reduce((total, { count }) => total + count, 0)
}

/** The figures of the member's home. */
export const dashboard: Endpoints = {
  'GET admin/main/index'(context) {
    const user = context.me()
    const { id, clicks, account_type_key } = user
    // Supplies the number of inquiries, for which no records are counted. The bounds are 20 and
    // 90.
    const { int } = random(`dashboard ${id}`)
    // The figure house_clicks follows from clicks: 40 clicks give 120. Under red_dot, each task of
    // the account type gets an entry, even if its count is 0. An account type with no entry in
    // WAITING would make Object.entries throw, so a new type needs one, even an empty one.
    return {
      stat: { sale_create: { today: 0 }, rent_create: { today: 0 } },
      shop: {
        house_clicks: clicks * 3,
        inquiries: int(20, 90),
        trends: moments.all(context).filter((post) => post.user_id === id).length,
        clicks,
        bookmarks: bookmarks.all(context).filter((mark) => mark.object_type === 'users' && mark.object_id === id)
          .length,
        likes: shopCard(user, context).likes,
      },
      shares: {
        consult_count: sharesOf(context, VISIT.consultation),
        view_count: sharesOf(context, VISIT.view),
        enroll_count: sharesOf(context, VISIT.enrolment),
        subscribe_count: sharesOf(context, VISIT.subscription),
      },
      red_dot: Object.entries(WAITING[account_type_key]).map(([key, count]) => ({
        key,
        count: typeof count === 'number' ? count : count(context),
      })),
    }
  },

  'GET admin/resource/package/list': list(packages, { by: ['roles'] }),
}
