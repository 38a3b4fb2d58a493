/*
 * Checks what the client book shows and asks for: date filters of the quick counters, the summary
 * as text, the reminder badge and the rows of a demand. The functions get plain records, and only
 * the counters depend on the clock, which is restored after each test.
 */
import { afterEach, expect, test, vi } from 'vitest'
import type { ClientPerson } from '@/api/records/client'
import { clientFace, clientSummary, demandRows } from '@/views/main/crm/components/client'
import { counters } from '@/views/main/crm/components/quick-filters'

afterEach(() => void vi.useRealTimers())

// The week reaches back six days from the current date whatever the hour, so 20 December gives 14
// December and 5 January crosses into the old year. Months and days have no leading zero.
test.for([
  ['week', '2026/12/20 00:00:01', 'gt:2026/12/14'],
  ['week', '2026/12/20 23:59:59', 'gt:2026/12/14'],
  ['week', '2026/01/05 12:00:00', 'gt:2025/12/30'],
  ['today', '2026/01/05 12:00:00', 'gt:2026/1/5'],
] as const)('the counter %s at %s', ([counter, now, created_at]) => {
  vi.setSystemTime(new Date(now))
  expect(counters.find(({ key }) => key === counter)?.params?.()).toEqual({ created_at })
})

test('the summary of a client, and of one about whom nothing is known', () => {
  expect(
    clientSummary({
      id: 1,
      client_name: '李女士',
      client_phone: '139****3002',
      intention: { first_source: '海报分享', lastAction: { action: '相册', title: '春风里' } },
      object_type: 'houses',
      object_title: '春风里',
      client_status_title: '高意向',
      last_revisit_time: '2026-01-05 09:30:00',
    }),
  ).toBe(
    '客户姓名：李女士\n客户电话：139****3002\n客户来源：海报分享\n最新轨迹：相册 - 春风里\n意向楼盘：春风里\n客户状态：高意向\n最新跟进：2026-01-05',
  )
  // Missing fields do not all look alike: some show a dash, others stay empty. The label also
  // changes, as 意向楼盘 is used for houses.
  expect(clientSummary({ id: 1 })).toBe(
    '客户姓名：-\n客户电话：-\n客户来源：\n最新轨迹：\n意向房源：\n客户状态：-\n最新跟进：尚未跟进',
  )
})

// The string "0" is truthy in JavaScript, so a plain truth test would give it a badge.
test('a client has the badge of a reminder unless `warn` means no', () => {
  const hasBadge = (warn: ClientPerson['warn']) => !!clientFace.badge({ id: 1, warn })
  expect([true, 1, '1'].map(hasBadge)).toEqual([true, true, true])
  expect([false, 0, '0', undefined].map(hasBadge)).toEqual([false, false, false, false])
})

test('a demand shows texts before values, and leaves out what was not answered', () => {
  const fields = ['budget', 'rooms', 'floors', 'area', 'wishes'].map((key) => ({
    type: 'text' as const,
    key,
    label: key,
  }))
  // An empty floors_title hides the row although floors has a value, while area has no title at
  // all and falls back to its number. Nothing is known of wishes, so it has no row.
  const demand = {
    area: 110,
    budget: '200,300',
    budget_title: '200-300万',
    rooms_title: [{ title: '3室' }, { title: '4室' }],
    floors: ['9'],
    floors_title: [],
  }
  expect(demandRows(fields, demand)).toEqual([
    { label: 'budget', value: '200-300万' },
    { label: 'rooms', value: '3室、4室' },
    { label: 'area', value: '110' },
  ])
})
