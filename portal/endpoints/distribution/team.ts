/*
 * Keeps a tree of team members, linked by `pid`, where the roots have a null `pid`. Users add and
 * remove members below themselves, and company or admin accounts add the roots. The depth is
 * limited by the enabled levels, as a new node gets the level after its parent's.
 */
import { personOf } from '../../answers/people'
import { refuse, type Context, type Db, type Endpoints } from '../../core'
import { TEAM_LEVELS, teamMembers, type TeamNode } from '../../office/channels'
import { enlist } from './enlist'
import { leadsTeam } from './rights'

const LEVELS = TEAM_LEVELS.filter(({ enabled }) => enabled).map(({ id }) => id)

/**
 * With levels 1, 2, 3, a node at 2 gives 3, and a node at 3 gives undefined, which marks a leaf.
 * Without a node the search for 0 yields -1, and adding 1 picks the first level.
 */
const levelBelow = (node?: TeamNode) => LEVELS[LEVELS.indexOf(node?.team_config_id ?? 0) + 1]

const below = (db: Db, pid: number | null) => teamMembers.all(db).filter((node) => node.pid === pid)

const treeBelow = (db: Db, pid: number | null): object[] =>
  below(db, pid).map((node) => ({
    ...node,
    user: personOf(db, node.uid),
    is_leaf: Number(!levelBelow(node)),
    children: treeBelow(db, node.id),
  }))

/** Whether a team member is the user, or below them. */
const isInMySubtree = (node: TeamNode | undefined, context: Context): boolean =>
  !!node && (node.uid === context.me().id || isInMySubtree(teamMembers.find(context, node.pid), context))

export const team: Endpoints = {
  'GET admin/distribution/team/config/get': () => TEAM_LEVELS,
  'GET admin/distribution/team/list': (context) => treeBelow(context, null),

  'POST admin/distribution/team/member/create'(context) {
    const parent = context.body.pid ? teamMembers.get(context, context.body.pid) : undefined
    if (!(parent ? isInMySubtree(parent, context) : leadsTeam(context))) refuse('仅可添加自己的下级成员')
    // This comes before `enlist`, which may create a user account; a refusal afterwards would
    // leave an account without a place in the team.
    const team_config_id = levelBelow(parent) ?? refuse('该成员已是最后一级')
    const uid = enlist(context, ({ id }) =>
      teamMembers.all(context).some((node) => node.uid === id) ? '该会员已加入，请勿重复添加' : undefined,
    )
    return teamMembers.insert(context, { pid: parent?.id ?? null, uid, team_config_id })
  },
  'POST admin/distribution/team/member/delete'(context) {
    const node = teamMembers.get(context, context.body.id)
    // The check starts at the parent, so being the user's own node isn't enough to allow the
    // removal.
    if (!isInMySubtree(teamMembers.find(context, node.pid), context)) refuse('仅可删除自己的下级成员')
    // Children left behind would point to a missing parent, and `treeBelow` would no longer reach
    // them.
    if (below(context, node.id).length) refuse('请先删除该成员的下级')
    teamMembers.remove(context, node)
  },
}
