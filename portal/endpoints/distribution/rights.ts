/** The user's rights in a distribution. Checks of a row can be used as `where`. */
import { distributions, type Distribution } from '../../city/distributions'
import type { AccountType } from '../../city/users'
import { refuse, type Context } from '../../core'
import { channelFor } from '../../office/channels'
import type { ClientReport } from '../../office/distribution'

/** The error code for which the app offers the certification. */
const NOT_CERTIFIED = 4024

const isOneOf =
  (...kinds: AccountType[]) =>
  ({ me }: Context) =>
    kinds.includes(me().account_type_key)

const isAdmin = isOneOf('admin')
export const isFirm = isOneOf('agency', 'company')
/** May add the first members to the team. */
export const leadsTeam = isOneOf('company', 'admin')

interface OfProject {
  distribution_id: number
}

const projectOf = (row: OfProject, context: Context) => distributions.find(context, row.distribution_id)

/** May admit channels, settle deals and pay commissions. */
export const isOwner = (row: OfProject, context: Context) =>
  isAdmin(context) || projectOf(row, context)?.user_id === context.me().id

/** May confirm reports, viewings and deals. */
export const isOnSite = (row: OfProject, context: Context) =>
  !!projectOf(row, context)?.resident_ids.includes(context.me().id)

/** May read the reports. */
export const oversees = (row: OfProject, context: Context) => isOwner(row, context) || isOnSite(row, context)

/** Whether a report was made by the user or through their channel. */
export const isOfMyChannel = ({ user_id, channel_id }: ClientReport, { me }: Context) =>
  [user_id, channel_id].includes(me().id)

/**
 * Returns why the user may not report clients to a project, if so. Refuses the request if a certification is missing.
 */
export function barToReporting(project: Distribution, context: Context): string | undefined {
  const { id, auths } = context.me()
  if (project.resident_ids.includes(id)) return '驻场人员不能报备本项目的客户'
  if (project.distribution_mode === 1 && !channelFor(context, project.id, id)) return '该分销仅限渠道商家的成员报备'
  if (!auths.chongzhirenzheng.is_renzheng) refuse('完成认证后才能报备客户', NOT_CERTIFIED)
}
