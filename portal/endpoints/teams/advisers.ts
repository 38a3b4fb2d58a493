/*
 * Manages which advisers serve a project, by two routes into the same state: an adviser applies
 * and the project's side decides, or the project's side invites and the adviser accepts. Both
 * kinds of placement start as pending through `place` and are settled by `decide`. Approval adds
 * the adviser to the project's `adviser_ids`, which the lists and the removal read, so the
 * placement rows are only a record of the request.
 */
import { personOf } from '../../answers/people'
import { houses, type House } from '../../city/houses'
import { users } from '../../city/users'
import {
  create,
  isIn,
  list,
  mine,
  refuse,
  reply,
  required,
  validate,
  type Context,
  type Db,
  type Endpoints,
  type Handler,
  type Table,
} from '../../core'
import { REVIEW } from '../../office/certifications'
import { adviserApplications, adviserInvitations, type Placement } from '../../office/teams'

/** Whether the user is the project's company or an administrator. */
const runs = (house: House, context: Context) => mine(house, context) || context.me().account_type_key === 'admin'
const isAtOwnProject = (row: Placement, context: Context) => runs(houses.get(context, row.house_id), context)

/**
 * Returns the adviser's projects that the current user also runs. A company thus sees only its own
 * projects here, an administrator all of the adviser's.
 */
const servedBy = (adviser: number, context: Context) =>
  houses.all(context).filter((house) => house.adviser_ids.includes(adviser) && runs(house, context))

/**
 * The status is used as an index into the titles, so their order must follow the values of
 * `REVIEW`: 0 is pending, 1 approved, 2 refused.
 */
const placementView = (row: Placement, db: Db) => ({
  ...row,
  house_title: houses.get(db, row.house_id).title,
  user_nickname: users.get(db, row.user_id).nickname,
  status_tran: ['待处理', '已通过', '已拒绝'][row.status],
})

/**
 * Checks a new application or invitation and returns its fields without storing them; the caller
 * inserts the row.
 */
function place(placements: Table<Placement>, context: Context, user_id: number) {
  const house = houses.get(context, context.body.house_id)
  if (house.adviser_ids.includes(user_id)) refuse('已入驻该楼盘，请勿重复提交')
  // Only a pending row blocks another one, so a refused adviser can try again. The search covers
  // just the given table, so a pending application does not prevent an invitation.
  const isOpen = (row: Placement) =>
    row.user_id === user_id && row.house_id === house.id && row.status === REVIEW.pending
  if (placements.all(context).some(isOpen)) refuse('正在等待处理，请勿重复提交')
  return { user_id, house_id: house.id, status: REVIEW.pending }
}

/**
 * Builds a handler for one table and one outcome. `where` says who may decide: the project's side
 * for applications, the invited adviser for invitations.
 */
const decide =
  (placements: Table<Placement>, where: (row: Placement, context: Context) => boolean, status: number): Handler =>
  (context) => {
    const placement = placements.get(context, context.body.id, (row) => where(row, context))
    // A placement is decided once. Without this check, accepting an old invitation again would
    // bring back an adviser who has since been removed.
    if (placement.status !== REVIEW.pending) refuse('已处理，请勿重复操作')
    const house = houses.get(context, placement.house_id)
    // An application and an invitation for the same project can both be pending, so the adviser
    // may already be in the list when the second is approved. The set prevents a duplicate id.
    if (status === REVIEW.approved) house.adviser_ids = [...new Set([...house.adviser_ids, placement.user_id])]
    return Object.assign(placement, { status })
  }

/** The advisers of projects: applications, invitations and removal. */
export const projectAdvisers: Endpoints = {
  'POST adviser/house/apply'(context) {
    const { id, account_type_key } = context.me()
    validate(context.body, { house_id: required('楼盘', isIn(context, houses)) })
    if (account_type_key !== 'adviser') refuse('只有置业顾问可以申请入驻')
    return adviserApplications.insert(context, place(adviserApplications, context, id))
  },
  'GET adviser/house/applications': list(adviserApplications, { where: mine, view: placementView }),
  'GET admin/adviser/applications/myhouses': list(adviserApplications, {
    where: isAtOwnProject,
    view: placementView,
  }),

  'POST admin/adviser/invitation/create': create(adviserInvitations, {
    // The rules are built per request, because the allowed projects depend on who is asking.
    rules: (context) => ({
      user_id: required(
        '置业顾问',
        isIn(context, users, (user) => user.account_type_key === 'adviser'),
      ),
      house_id: required(
        '楼盘',
        isIn(context, houses, (house) => runs(house, context)),
      ),
    }),
    // `place` compares ids strictly, so an id sent as "7" has to become 7 to be found in
    // `adviser_ids`.
    fill: (context) => place(adviserInvitations, context, Number(context.body.user_id)),
  }),
  'GET adviser/invitation/list': list(adviserInvitations, { where: mine, view: placementView }),

  'POST admin/adviser/through': decide(adviserApplications, isAtOwnProject, REVIEW.approved),
  'POST admin/adviser/reject': decide(adviserApplications, isAtOwnProject, REVIEW.refused),
  'POST adviser/invitation/through': decide(adviserInvitations, mine, REVIEW.approved),

  'GET adviser/list/myhouses': list(users, {
    // Advisers are found through the projects, so one without a project of the current user is
    // left out.
    where: ({ id }, context) => servedBy(id, context).length > 0,
    view: (adviser, context) => ({
      ...personOf(context, adviser.id),
      adviser_houses: servedBy(adviser.id, context).map(({ id, title }) => ({ id, title })),
    }),
  }),
  'POST admin/adviser/remove'(context) {
    const adviser = Number(context.body.user_id)
    // Looks only among projects that the current user runs, so another company's project gets the
    // same refusal as one the adviser does not serve.
    const house = servedBy(adviser, context).find(({ id }) => id === Number(context.body.house_id))
    if (!house) refuse('该顾问未入驻此楼盘')
    // Only the project changes. The approved placement stays as it is, and no longer blocks a new
    // application once the id is gone.
    house.adviser_ids = house.adviser_ids.filter((id) => id !== adviser)
    return reply({ message: '移除成功' })
  },
}
