/*
 * Handles how brokers join and leave agencies. A broker's application waits as pending until the
 * agency accepts or refuses it. Membership itself is the broker's `agency_id`, where 0 means none,
 * so acceptance sets both that field and the application's status, while removal resets only the
 * field. Readers of an approved application therefore also have to compare the broker's current
 * agency.
 */
import { shopCard } from '../../answers/shops'
import { person, users, type User } from '../../city/users'
import { hoursAgo, list, mine, random, refuse, reply, type Context, type Endpoints } from '../../core'
import { REVIEW } from '../../office/certifications'
import { tell } from '../../office/notices'
import { agencyApplications, type AgencyApplication } from '../../office/teams'

const isAgency = (user: User) => user.account_type_key === 'agency'
/**
 * Fits both applications and users, since both carry an `agency_id`: for one it is the agency
 * asked, for the other the agency joined.
 */
const isOurs = ({ agency_id }: { agency_id: number }, { me }: Context) => agency_id === me().id
/**
 * The titles are in the order of the `REVIEW` values, so status 2 gives the last one.
 */
const statusOf = ({ status }: AgencyApplication) => ({ status_title: ['待审核', '已通过', '已拒绝'][status] })

/** Returns the user's latest application to an agency, unless they have left that agency since. */
const applicationTo = (context: Context, { id }: User) =>
  agencyApplications
    .all(context)
    .filter((row) => mine(row, context) && row.agency_id === id)
    .find(({ status }) => status !== REVIEW.approved || context.me().agency_id === id)

function apply(context: Context) {
  const broker = context.me()
  const agency = users.get(context, context.body.agency_id, isAgency)
  if (broker.account_type_key !== 'agent') refuse('只有经纪人可以申请入驻')
  if (broker.agency_id) refuse('您已加入经纪公司')
  // The broker is known to have no agency by now, so `applicationTo` skips approved rows. What it
  // can find is pending, which blocks, or refused, which allows another try.
  const earlier = applicationTo(context, agency)
  if (earlier && earlier.status !== REVIEW.refused) refuse('您的申请正在审核中，请勿重复提交')
  return agencyApplications.insert(context, { user_id: broker.id, agency_id: agency.id, status: REVIEW.pending })
}

/**
 * Both decisions start here, so an application of another agency or one already decided never
 * reaches the changes below.
 */
function askedApplication(context: Context) {
  const application = agencyApplications.get(context, context.body.id, (row) => isOurs(row, context))
  return application.status === REVIEW.pending ? application : refuse('该申请已处理')
}

/** The brokers of agencies: applications and removal. */
export const agencyBrokers: Endpoints = {
  'GET agent/agencies': list(users, {
    where: isAgency,
    view(agency, context) {
      // Is empty for a broker who never applied, and also for one who was accepted but has left,
      // so the agency can be offered again.
      const application = applicationTo(context, agency)
      return { ...shopCard(agency, context), application: application ? statusOf(application) : null }
    },
  }),
  'POST agent/apply': apply,

  'GET admin/agent/applications': list(agencyApplications, {
    where: isOurs,
    by: ['status'],
    view(row, db) {
      const { nickname, avatar } = users.get(db, row.user_id)
      return { ...row, ...statusOf(row), agent_name: nickname, avatar }
    },
  }),
  'POST admin/agent/through'(context) {
    const application = askedApplication(context)
    const broker = users.get(context, application.user_id)
    // A broker may have applied to several agencies, because `apply` checks only the chosen one.
    // If another accepted first, this stops the broker from being moved; the application stays
    // pending and can still be refused.
    if (broker.agency_id) refuse('该经纪人已加入其他公司')
    broker.agency_id = context.me().id
    return Object.assign(application, { status: REVIEW.approved })
  },
  'POST admin/agent/reject'(context) {
    const application = askedApplication(context)
    // The application holds only the broker's id, which is all that the notice needs as its
    // recipient.
    tell(context, application.user_id, '入驻申请未通过', `${context.me().nickname}未通过您的入驻申请`)
    return Object.assign(application, { status: REVIEW.refused })
  },

  'GET admin/agent/agents': list(users, {
    where: isOurs,
    view: (broker, db) => ({
      ...person(broker, db),
      last_login_at: hoursAgo(random(`login ${broker.id}`).next() * 90),
    }),
  }),
  'POST admin/agent/remove'(context) {
    const broker = users.find(context, context.body.agent_id)
    // An unknown id and a broker of another agency get the same refusal.
    if (!broker || !isOurs(broker, context)) refuse('该经纪人不在本公司')
    // 0 is falsy, so the broker passes the checks in `apply` and in the approval again. The old
    // approved application remains, but `applicationTo` ignores it from now on.
    broker.agency_id = 0
    return reply({ message: '移除成功' })
  },
}
