/*
 * Follows client records from creation to grouping by phone number, as seen by the broker or
 * adviser who keeps them. The lists return groups whose `num` counts the records inside, while
 * `admin/client/open` returns the records of one group. The order of requests matters, since later
 * expectations build on earlier changes.
 */
import { expect, test } from 'vitest'
import { clientCases } from '../../portal/office/clients'
import { openPortal } from '../support/portal'

test('a client with a known number is added to its group, but not twice for the same home', async () => {
  const agent = openPortal().as('agent')
  const client = { client_name: '周女士', client_phone: '13800000001', object_type: 'sales', object_id: 1 }
  const { all } = (await agent.get('admin/client/stat')).data
  expect((await agent.post('admin/client/intention/create', client)).status).toBe('success')
  expect((await agent.post('admin/client/intention/create', client)).status).not.toBe('success')
  // The group held 2 records, the first post makes it 3, and the refused repeat adds nothing. The
  // number of groups therefore stays at `all`.
  expect((await agent.get('admin/client/list', { search: client.client_phone })).data).toMatchObject([{ num: 3 }])
  expect((await agent.get('admin/client/stat')).data.all).toBe(all)
})

test('a new client has no activities', async () => {
  const agent = openPortal().as('agent')
  const client = { client_name: '新客户', client_phone: '13811112222', object_type: 'sales', object_id: 1 }
  await agent.post('admin/client/create', client)
  const { data } = await agent.get<object[]>('admin/client/intention/actions')
  // Without this check an empty list would satisfy the next expectation.
  expect(data).not.toEqual([])
  expect(data).not.toContainEqual(expect.objectContaining({ client_phone: client.client_phone }))
})

test('a user who calls about a home becomes a client, grouped by phone number, also if that changes', async () => {
  const portal = openPortal()
  await portal
    .as('memberWithoutIm')
    .get('client/action/create', { action_type: 'call', object_type: 'sales', object_id: 1 })
  const newest = async () => (await portal.as('agent').get<{ id: number }[]>('admin/client/list')).data[0]!
  // The group's id is kept apart because opening the group needs it as `collection_id`.
  const { id, ...caller } = await newest()
  expect(caller).toMatchObject({ client_name: '郑可欣', num: 1, intention: { lastAction: { action: '电话咨询' } } })

  const { data } = await portal.as('agent').get<{ id: number }[]>('admin/client/open', { collection_id: id })
  // Giving this record a number that another group already has merges the two: 1 record joins 2,
  // so `num` becomes 3 and the names are joined.
  await portal.as('agent').post('admin/client/update', { id: data[0]!.id, client_phone: '13800000001' })
  expect(await newest()).toMatchObject({ client_name: '郑可欣、周雨桐', num: 3 })
})

test("a book is its owner's alone, and a masked number can be neither read nor searched", async () => {
  const portal = openPortal()
  const id = clientCases.masked
  expect((await portal.as('agent').post('admin/client/delete', { id })).status).not.toBe('success')
  expect((await portal.as('agent').get('admin/client/revisit/list', { id })).data).toEqual([])
  // Serializing the answer catches the full number in whichever field it might appear.
  expect(JSON.stringify(await portal.as('adviser').get('admin/client/get', { id }))).not.toContain('13900003002')
  expect((await portal.as('adviser').get('admin/client/list', { search: '13900003002' })).data).toEqual([])
})
