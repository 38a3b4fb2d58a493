/*
 * Handles how a firm becomes a channel of a distribution project and how users become members of a
 * channel. An application is stored as pending, listed to whoever may decide on it, and then
 * refused with a message or approved. Approving a member application also adds the membership row.
 * A channel can skip the application and add a member directly, but people who belong to another
 * company are turned away there.
 */
import { personOf } from '../../answers/people'
import { distributions } from '../../city/distributions'
import {
  check,
  create,
  isIn,
  list,
  maxLength,
  mine,
  oneOf,
  refuse,
  required,
  validate,
  type Context,
  type Endpoints,
} from '../../core'
import { REVIEW } from '../../office/certifications'
import {
  APPLICATION,
  channelMembers,
  channelOf,
  channelsOf,
  isInChannel,
  memberApplications,
  type MemberApplication,
} from '../../office/channels'
import { tell } from '../../office/notices'
import { enlist } from './enlist'
import { isFirm, isOwner } from './rights'

/** Whether the user may decide on an application: the project's owner on new channels, a channel on its new members. */
const mayAdmit = (row: MemberApplication, context: Context) =>
  row.type === APPLICATION.merchant ? isOwner(row, context) : row.channel_user_id === context.me().id

/**
 * Builds the stored row from the request body. `channel_user_id` stays undefined for a merchant
 * application, and the search for an earlier row relies on that: undefined matches the user's
 * earlier merchant application for the project, while an id matches an application to that one
 * channel.
 */
function newApplication(context: Context) {
  const [type, distribution_id] = [Number(context.body.type), Number(context.body.distribution_id)]
  const channel_user_id = type === APPLICATION.member ? Number(context.body.channel_user_id) : undefined
  if (type === APPLICATION.merchant && !isFirm(context)) refuse('只有公司账号可以申请成为渠道商家')
  // Refused applications are left out, so the user may apply again after a refusal.
  const earlier = memberApplications
    .all(context)
    .filter((row) => mine(row, context) && row.status !== REVIEW.refused)
    .find((row) => row.distribution_id === distribution_id && row.channel_user_id === channel_user_id)
  if (earlier) refuse(earlier.status === REVIEW.pending ? '您的申请正在审核中，请勿重复提交' : '您已加入，无需再次申请')
  return { type, distribution_id, channel_user_id, status: REVIEW.pending }
}

/** Refuses an application. Sends the reason in a message, because applicants have no list of their applications. */
function turnDown(context: Context, application: MemberApplication, failed_reason: string) {
  const { title } = distributions.get(context, application.distribution_id)
  tell(context, application.user_id, '渠道申请未通过', `您对${title}的申请未通过，原因：${failed_reason}`)
  return Object.assign(application, { status: REVIEW.refused, failed_reason })
}

/** Channels, their members, and the applications to become one or the other. */
export const channels: Endpoints = {
  'POST distribution/member/application/create': create(memberApplications, {
    login: true,
    rules: (context) => {
      const { type, distribution_id } = context.body
      const isChannel = check((id) => channelsOf(context, Number(distribution_id)).includes(Number(id)), '不存在')
      return {
        type: required('申请类型', oneOf(...Object.values(APPLICATION))),
        distribution_id: required('分销项目', isIn(context, distributions)),
        ...(Number(type) === APPLICATION.member && { channel_user_id: required('渠道商', isChannel) }),
      }
    },
    fill: newApplication,
  }),
  'GET admin/distribution/member/application/list': list(memberApplications, {
    where: mayAdmit,
    by: ['type', 'status'],
    view: (row, db) => ({
      ...row,
      user: personOf(db, row.user_id),
      distribution: distributions.find(db, row.distribution_id),
    }),
  }),
  'POST admin/distribution/member/application/check'(context) {
    const { id, status, failed_reason } = context.body
    const isRefusal = Number(status) === REVIEW.refused
    validate(context.body, {
      id: required('申请'),
      ...(isRefusal && { failed_reason: required('不通过原因', maxLength(100)) }),
    })
    const application = memberApplications.get(context, id, (row) => mayAdmit(row, context))
    // A decision is final: without this check a second call could approve a refused row or send
    // the applicant a second refusal.
    if (application.status !== REVIEW.pending) refuse('该申请已处理')
    if (isRefusal) return turnDown(context, application, String(failed_reason))

    // The names swap sides here: the application's `channel_user_id` becomes the membership's
    // `user_id`, and the applicant becomes `uid`.
    const { channel_user_id: user_id, user_id: uid } = application
    // Merchant applications carry no channel id, so approving one changes its status alone. The
    // membership check avoids a duplicate row when the channel has added the applicant in the
    // meantime.
    if (user_id && !isInChannel(context, user_id, uid)) channelMembers.insert(context, { user_id, uid })
    return Object.assign(application, { status: REVIEW.approved })
  },

  'GET admin/distribution/channel-member/list': list(channelMembers, {
    where: mine,
    view: (row, db) => personOf(db, row.uid),
  }),
  'POST admin/distribution/channel-member/create'(context) {
    const { id: user_id } = context.me()
    const uid = enlist(context, (user) => {
      if (isInChannel(context, user_id, user.id)) return '该会员已加入，请勿重复添加'
      // Users who work for another company must apply themselves.
      const employer = user.agency_id || channelOf(context, user.id)
      // An employer who is the current user is no obstacle, so a company can directly add a user
      // whose `agency_id` is its own id.
      return employer && employer !== user_id ? '该会员属于其他公司，请由本人申请加入' : undefined
    })
    return channelMembers.insert(context, { user_id, uid })
  },
}
