/** Who may do what in a distribution. The tests of a row fit `where`. */
import { distributions, type Distribution } from '../../city/distributions'
import type { AccountType } from '../../city/users'
import { refuse, type Context } from '../../core'
import { channelFor } from '../../office/channels'
import type { ClientReport } from '../../office/distribution'

/** The code of a refusal that the app answers with the way to the certification. */
const NOT_CERTIFIED = 4024

const isOneOf =
  (...kinds: AccountType[]) =>
  ({ me }: Context) =>
    kinds.includes(me().account_type_key)

const isAdmin = isOneOf('admin')
export const isFirm = isOneOf('agency', 'company')
/** Puts the first members into the team. */
export const leadsTeam = isOneOf('company', 'admin')

interface OfProject {
  distribution_id: number
}

const projectOf = (row: OfProject, context: Context) => distributions.find(context, row.distribution_id)

/** Admits channels, settles deals and pays out. */
export const isOwner = (row: OfProject, context: Context) =>
  isAdmin(context) || projectOf(row, context)?.user_id === context.me().id

/** Confirms reports, viewings and deals. */
export const isOnSite = (row: OfProject, context: Context) =>
  !!projectOf(row, context)?.resident_ids.includes(context.me().id)

/** Reads the reports. */
export const oversees = (row: OfProject, context: Context) => isOwner(row, context) || isOnSite(row, context)

/** A report of the user's own, or one that was made through them. */
export const isOfMyChannel = ({ user_id, channel_id }: ClientReport, { me }: Context) =>
  [user_id, channel_id].includes(me().id)

/** Why the user may not report clients to that project, if so. One who lacks a certification is refused. */
export function barToReporting(project: Distribution, context: Context): string | undefined {
  const { id, auths } = context.me()
  if (project.resident_ids.includes(id)) return '驻场人员不能报备本项目的客户'
  if (project.distribution_mode === 1 && !channelFor(context, project.id, id)) return '该分销仅限渠道商家的成员报备'
  if (!auths.chongzhirenzheng.is_renzheng) refuse('完成认证后才能报备客户', NOT_CERTIFIED)
}
