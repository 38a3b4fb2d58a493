/** The rules of a distribution team: a tree of members, each at one of the team's levels. */
import type { Id } from '@/api'
import type { TeamConfigRecord, TeamNodeRecord } from '@/api/records/distribution'
import { isOn } from '@/utils'

type Nodes = readonly TeamNodeRecord[]

const same = (one: unknown, other: unknown) => String(one) === String(other)

/** Returns all nodes of a tree, depth first. */
const flatten = (nodes: Nodes): TeamNodeRecord[] => nodes.flatMap((node) => [node, ...flatten(node.children ?? [])])

/**
 * Returns the part of the tree that a user sees, and what they may change. Without an opened node, or if somebody has
 * removed it, the user sees the top of the tree.
 */
export function viewOf(tree: Nodes, userId: Id, openedId?: number) {
  const all = flatten(tree)
  const byId = new Map(all.map((node) => [String(node.id), node]))
  const nodeOf = (id: unknown) => byId.get(String(id))
  const opened = nodeOf(openedId)
  const isMe = ({ uid }: TeamNodeRecord) => same(uid, userId)
  const mySubtree = new Set(flatten(all.filter(isMe)))

  function chainTo(last?: TeamNodeRecord) {
    const chain: TeamNodeRecord[] = []
    for (let node = last; node && !chain.includes(node); node = nodeOf(node.pid)) chain.unshift(node)
    return chain
  }

  return {
    myChain: chainTo(all.find(isMe)),
    currentChain: chainTo(opened ?? tree[0]),
    // The top nodes may have a `pid`, too: 0, or the id of a member whom the server does not show to the user.
    rows: all.filter(({ pid }) => nodeOf(pid) === opened),
    mayAddBelow: (node: TeamNodeRecord) => mySubtree.has(node) && !isLeaf(node),
    mayRemove: (node: TeamNodeRecord) => mySubtree.has(node) && !isMe(node),
  }
}

export const isLeaf = ({ is_leaf }: TeamNodeRecord) => Boolean(Number(is_leaf))

/** Returns the next enabled level below a node: the first one if its own is disabled, undefined below the last one. */
export function levelBelow({ team_config_id }: TeamNodeRecord, levels: readonly TeamConfigRecord[] = []) {
  const enabled = levels.filter((level) => isOn(level.enabled))
  return enabled.at(enabled.findIndex(({ id }) => same(id, team_config_id)) + 1)
}

/** Returns the id of the role for a new member at a level, or 0 if there is none. */
export function roleOf({ role_info }: TeamConfigRecord): number {
  const role = role_info?.length === 1 ? role_info[0] : role_info?.findLast(({ key }) => key === 'adviser')
  return role?.id ?? 0
}
