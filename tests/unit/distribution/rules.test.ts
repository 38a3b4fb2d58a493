/*
 * Checks the rules of distribution: which state the sheet of a project takes, when a procedure
 * folds, and who may do what in a team. The team cases share one tree, in which the current user
 * appears twice. viewOf turns it, the user and the open node into the path, the rows and two
 * checks that are applied to those rows.
 */
import { describe, expect, test } from 'vitest'
import type { DistributionRecord, TeamNodeRecord } from '@/api/records/distribution'
import { modeOf } from '@/views/house/distribution/components/access'
import { isLong } from '@/views/house/distribution/components/sheet'
import { levelBelow, roleOf, viewOf } from '@/views/main/team/components/tree'

// The same answer means different things in different modes: 4015 asks a visitor to log in under
// mode 1 but leaves the sheet open under mode 0, and 4024 is restricted in one and blocked in the
// other.
test.each([
  [1, 'visitor', 4015, 'error', 'logIn'],
  [1, 'firm', -1, 'success', 'merchant'],
  [1, 'seller', -1, 'success', 'channelChoice'],
  [1, 'seller', 4024, 'error', 'restricted'],
  [0, 'visitor', 4015, 'error', 'open'],
  [0, 'firm', 4024, 'error', 'blocked'],
  [2, 'seller', -1, 'success', 'open'],
] as const)('the sheet of mode %i for a %s with %i (%s): %s', (distribution_mode, viewer, code, status, mode) => {
  expect(modeOf({ distribution_mode } as DistributionRecord, viewer, { code, status })).toBe(mode)
})

// A Chinese character counts as two: 98 of them make 196, which still fits, and 99 make 198. The é
// counts as one, so 196 of them fit too; counting UTF-8 bytes would fold them.
test('a procedure folds from its 99th Chinese character on', () => {
  expect(['看'.repeat(98), '看'.repeat(99), 'é'.repeat(196)].map(isLong)).toEqual([false, true, false])
})

describe('the team', () => {
  const ME = 7
  const TOP = undefined
  const node = (id: number, pid: number | undefined, uid: number, ...children: TeamNodeRecord[]): TeamNodeRecord => ({
    id,
    pid,
    uid,
    team_config_id: 1,
    children,
  })
  // Uid 7 holds node 2 and also node 4 further down, so a search that took the deepest match would
  // find the wrong place. Node 5 is a leaf and accepts nobody below it.
  const tree = [
    node(1, TOP, 1, node(2, 1, ME, node(3, 2, 3, node(4, 3, ME)), { ...node(5, 2, 5), is_leaf: 1 }), node(6, 1, 6)),
    node(8, TOP, 8),
  ]
  const ids = (nodes: TeamNodeRecord[]) => nodes.map(({ id }) => id)

  // With node 2 open, its children 3 and 5 can both be removed, but only 3 can get new members.
  // One level deeper the user has neither right, not even on node 4 with the same uid.
  test.each([
    [undefined, [1], [1, 8], [], []],
    [1, [1], [2, 6], [2], []],
    [2, [1, 2], [3, 5], [3], [3, 5]],
    [3, [1, 2, 3], [4], [4], []],
    [5, [1, 2, 5], [], [], []],
  ])('with node %s open has the right path, rows, and rights to add and remove members', (opened, ...expected) => {
    const { myChain, currentChain, rows, mayAddBelow, mayRemove } = viewOf(tree, ME, opened)
    expect([currentChain, rows, rows.filter(mayAddBelow), rows.filter(mayRemove)].map(ids)).toEqual(expected)
    expect(ids(myChain)).toEqual([1, 2])
  })

  // A branch may be delivered without its parent, and the pid then takes various forms, including
  // the id of a node that is not there. An opened id that no longer exists falls back to the same
  // top.
  test.each([undefined, 0, '0', '', 99])(
    'shows its top if the pid there is %j, also after the open node is removed',
    (pid) => {
      const branch = [{ ...node(2, 1, ME, node(3, 2, 3)), pid: pid as number }]
      for (const opened of [undefined, 404]) {
        const { currentChain, rows } = viewOf(branch, ME, opened)
        expect([currentChain, rows].map(ids)).toEqual([[2], [2]])
      }
    },
  )

  test('a stranger has no place and no rights', () => {
    const { myChain, rows, mayAddBelow, mayRemove } = viewOf(tree, 99, 2)
    expect([...myChain, ...rows.filter(mayAddBelow), ...rows.filter(mayRemove)]).toEqual([])
  })

  test('skips a disabled level, and starts again at the first level below one', () => {
    const levels = [1, 0, '1', 0].map((enabled, at) => ({ id: at + 1, enabled }))
    const below = (team_config_id: number) => levelBelow({ id: 1, uid: 1, team_config_id }, levels)?.id
    // Below level 1 the disabled level 2 is skipped for 3. Level 2 is itself disabled, so the
    // search starts again at 1, and below 3 only a disabled level remains.
    expect([1, 2, 3].map(below)).toEqual([3, 1, undefined])
    expect(levelBelow(tree[0]!)).toBeUndefined()
  })

  test.each([
    [[], 0],
    [['agent'], 1],
    [['agent', 'resident'], 0],
    [['adviser', 'adviser', 'agent'], 2],
  ])('a newcomer of a level with the roles %j gets role %i', (keys, role) => {
    // Ids follow the position from 1, so the 2 stands for the second adviser. A resident beside an
    // agent gives 0, just like a level without roles.
    expect(roleOf({ id: 1, enabled: 1, role_info: keys.map((key, at) => ({ id: at + 1, key })) })).toBe(role)
  })
})
