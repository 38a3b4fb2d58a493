/*
 * Follows a shared page or home to the broker who gains from it: one account shares, another acts,
 * and the sharer's admin lists are read back. Both steps must use the same portal, or the lists
 * would not hold the new records. The last table checks posts that an account may not make.
 */
import { expect, test } from 'vitest'
import { dayOf, daysAgo } from '../../portal/core'
import { openPortal } from '../support/portal'

test("a shared page is in its sharer's ranking, with the calls through its link", async () => {
  const portal = openPortal()
  const page_url = '/sale/detail?id=40'
  const { data } = await portal.as('agent').post('share/log/create', { page_url, page_title: '江景房' })
  await portal.as('member').get('client/action/create', { action_type: 'call', spm: data.page_code })

  // Begin and end are the same day, so the ranking covers today alone.
  const today = { unit: 'day', begin_time: dayOf(daysAgo(0)), end_time: dayOf(daysAgo(0)), type: 2 }
  const board = async (reader: 'agent' | 'adviser') =>
    (await portal.as(reader).get('admin/share/stat/rank', today)).data
  expect(await board('agent')).toContainEqual({ title: '江景房', type_title: '二手房', visit_count: 1, page_url })
  expect(await board('adviser')).not.toContainEqual(expect.objectContaining({ page_url }))
})

// The booking carries share_from, and its time is in Unix seconds, an hour ahead. Searching by the
// new phone number keeps other records out of both lists.
test("a broker who has shared a colleague's home sees the resulting viewing and client", async () => {
  const portal = openPortal()
  const agent = portal.as('agent')
  const viewing = { object_type: 'sales', object_id: 2, date_appointment: Date.now() / 1000 + 3600, share_from: '11' }
  await portal.as('memberWithoutVip').post('appointment/create', { name: '孙浩然', phone: '13800000004', ...viewing })
  const of = { search: '13800000004' }
  expect((await agent.get('admin/sale/appointment/list', of)).data).toMatchObject([{ object_id: 2 }])
  expect((await agent.get('admin/client/list', of)).data).toHaveLength(1)
})

// test.for hands over the row as one array, hence the destructuring.
test.for([
  ['agent', 'admin/moment/check', { id: 3, checked: 0 }],
  ['adviser', 'admin/houses/appointment/follow/delete', { id: 3 }],
  ['adviser', 'admin/adviser/through', { id: 5 }],
  ['agency', 'admin/agent/remove', { agent_id: 13 }],
] as const)('%s may not post %s', async ([account, path, body]) => {
  expect((await openPortal().as(account).post(path, body)).status).toBe('error')
})
