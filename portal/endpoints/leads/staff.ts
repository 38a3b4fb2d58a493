/*
 * Manages who works for a channel or a team, and decides on applications to join. Memberships come
 * about in two ways: `enlist` adds a person directly to either table, and an approved application
 * of type 2 adds the applicant to the channel's members. Each membership belongs to the user who
 * made it, through `user_id`, while `uid` is the member. Team rows also form a tree through `pid`,
 * which teamBelow turns into nested lists.
 */
import { personOf } from '../../answers/people'
import { addMember, users } from '../../city/users'
import {
  isIn,
  isPhone,
  list,
  maxLength,
  mine,
  oneOf,
  refuse,
  required,
  validate,
  type Context,
  type Endpoints,
  type Handler,
  type Table,
} from '../../core'
import {
  channelMembers,
  memberApplications,
  teamMembers,
  type MemberApplication,
  type Membership,
} from '../../office/distribution'
import { REVIEW } from '../../office/standing'
import { isFree, newPassword } from '../shared/accounts'

/** Links a member (type 1), or creates a user first (type 2). */
const enlist =
  (members: Table<Membership>): Handler =>
  (context) => {
    const { body, me } = context
    // Runs before the second validation because the type decides which other fields are required.
    validate(body, { type: required('添加方式', oneOf(1, 2)) })
    const isNew = Number(body.type) === 2
    validate(
      body,
      isNew
        ? {
            nickname: required('昵称', isFree(context, 'nickname')),
            phone: required('手机号', isPhone, isFree(context, 'phone')),
            ...newPassword(context),
            role_id: required('角色'),
          }
        : { uid: required('会员', isIn(context, users)) },
    )

    // For an existing member these may hold the text `undefined`; they are read only when a user
    // is created.
    const [nickname, phone, password] = [String(body.nickname), String(body.phone), String(body.password)]
    const uid = isNew ? addMember(context, { name: nickname, nickname, phone, password }).id : Number(body.uid)
    // Compares within the current user's own rows, so one person can be a member for several
    // users. A user created just above has a new id and passes.
    if (members.all(context).some((row) => mine(row, context) && row.uid === uid)) refuse('该会员已加入，请勿重复添加')
    // A missing or zero `pid` becomes null, which teamBelow takes as the top of the tree.
    return members.insert(context, { user_id: me().id, uid, pid: Number(body.pid) || null })
  }

/**
 * Collects the rows whose `pid` is the given one, then calls itself with each row's own id, not
 * its `uid`. It ends where a row has nobody below it. The list route starts with null and level 1,
 * so direct members get `team_config_id` 1 and those below them 2.
 */
function teamBelow(context: Context, pid: number | null, level: number): object[] {
  return teamMembers
    .all(context)
    .filter((row) => mine(row, context) && row.pid === pid)
    .map((row) => ({
      ...row,
      user: personOf(context, row.uid),
      team_config_id: level,
      children: teamBelow(context, row.id, level + 1),
    }))
}

/** A project's side admits channels; a channel admits its members. */
const mayAdmit = ({ type }: MemberApplication, { me }: Context) =>
  (type === 1 ? ['company', 'resident', 'admin'] : ['agency', 'company']).includes(me().account_type_key)

/** Who works for a channel or a team. */
export const staff: Endpoints = {
  'POST admin/distribution/channel-member/create': enlist(channelMembers),
  'GET admin/distribution/channel-member/list': list(channelMembers, {
    where: mine,
    // Answers with the person alone; the fields of the membership row are not sent.
    view: (row, db) => personOf(db, row.uid),
  }),
  'POST admin/distribution/team/member/create': enlist(teamMembers),
  'GET admin/distribution/team/list': (context) => teamBelow(context, null, 1),

  'GET admin/distribution/member/application/list': list(memberApplications, {
    where: mayAdmit,
    view: (row, db) => ({ ...row, user: personOf(db, row.user_id) }),
  }),
  'POST admin/distribution/member/application/check'(context) {
    const { id, status, failed_reason } = context.body
    const isRefusal = Number(status) === REVIEW.refused
    // Only a refusal needs a reason, of at most 100 characters.
    validate(context.body, {
      id: required('申请'),
      ...(isRefusal && { failed_reason: required('不通过原因', maxLength(100)) }),
    })
    const application = memberApplications.get(context, id, (row) => mayAdmit(row, context))
    // A decision is final: without this check, a second approval would insert the channel member
    // again.
    if (application.status !== REVIEW.pending) refuse('该申请已处理')
    // The new member belongs to whoever approves. For type 1, approval changes nothing but the
    // status.
    if (!isRefusal && application.type === 2)
      channelMembers.insert(context, { user_id: context.me().id, uid: application.user_id })
    // Changes the application in place and returns the same object, so the answer already shows
    // the new status.
    return Object.assign(
      application,
      isRefusal ? { status: REVIEW.refused, failed_reason } : { status: REVIEW.approved },
    )
  },
}
