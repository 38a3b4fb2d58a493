/*
 * Checks how rooms are put into floors, named and offered for order, using small records whose
 * numbers come as numbers or as text. The order test runs through combinations of a room's status
 * and the visitor's entry, and expects a label and what a tap does.
 */
import { expect, test } from 'vitest'
import { tableFloors } from '@/views/house/components/rooms/floors'
import { roomTitle, statusLook } from '@/views/house/components/rooms/room'
import { orderState } from '@/views/house/online/components/order-state'
import { shortCount } from '@/views/house/online/components/selection'

test('floors come in the order of their numbers, without gaps and without those that have no room', () => {
  const floor = (title: string, ...ids: (number | string)[]) => ({ title, rooms: { ...ids.map((id) => ({ id })) } })
  // The ids 0, '0' and '' mark places without a room. Floor 3 has nothing else and disappears, and
  // floor 2 keeps room 5. The second unit has null for its floors and must not break the table.
  const floors = { 10: floor('10层', 7), 2: floor('2层', 0, 5), 3: floor('3层', '0', ''), 1: floor('1层', 4) }
  const table = JSON.parse(JSON.stringify({ units: { 1: { floors }, 2: { floors: null } } }))
  expect(tableFloors(table)).toEqual([
    { title: '1层', rooms: [{ id: 4 }] },
    { title: '2层', rooms: [{ id: 5 }] },
    { title: '10层', rooms: [{ id: 7 }] },
  ])
})

// Floor 12 and room '03' are joined to 1203. A unit of '0' is left out of the name, and an unknown
// status such as 9 has no icon.
test('a room is named by building, unit and number, and looks unsold without a status', () => {
  const room = { id: 1, build: { title: '3#' }, num_floor: 12, num_room: '03' }
  expect(roomTitle({ ...room, num_unit: 2 })).toBe('3#-2单元-1203房')
  expect(roomTitle({ ...room, num_unit: '0' })).toBe('3#-1203房')
  expect([undefined, '0', 9].map((status) => statusLook({ id: 1, status }).icon)).toEqual([
    'iconweishou',
    'iconweishou',
    undefined,
  ])
})

// With num_allow at 2, a deposit_count of 2 or '2' uses up the allowance, unless the room is
// locked or the visitor has paid. Sold goes before an ended sale, but is_inside without permission
// goes before sold. A tap of undefined means that the label does nothing, even where it reads
// 立即下单, as without an entry.
test.each([
  [0, {}, '立即下单', 'order'],
  ['1', {}, '已售', undefined],
  [2, { deposit_count: 2 }, '此房已锁定', undefined],
  [3, {}, '立即下单', undefined],
  [0, { deposit_count: '2', is_payment: 0 }, '已达最大报名数', undefined],
  [0, { deposit_count: 2, is_payment: 1 }, '您已下单', undefined],
  [0, { is_inside: '1' }, '不可下单', 'explain'],
  [1, { is_inside: 1 }, '不可下单', undefined],
  [0, { is_inside: 1, inside_permission: true }, '立即下单', 'order'],
  [0, undefined, '立即下单', undefined],
  [0, { date_end: '2020-01-01' }, '活动已结束', undefined],
  [1, { date_end: '2020-01-01' }, '已售', undefined],
])('a room of status %j in a selection with %j reads %s', (status, entry, title, tap) => {
  expect(orderState({ id: 1, status, num_allow: 2 }, entry && { id: 1, title: '', ...entry })).toEqual({ title, tap })
})

test('a great number of watchers is shortened', () => {
  // One decimal is kept and rounded: 12,345 gives 1.2万 and 12,500 gives 1.3万. A zero decimal is
  // dropped.
  expect([9999, 10_000, 12_345, 12_500, 150_000_000].map(shortCount)).toEqual([
    '9999',
    '1万',
    '1.2万',
    '1.3万',
    '1.5亿',
  ])
})
