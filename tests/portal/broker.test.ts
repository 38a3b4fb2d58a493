/*
 * Drives the portal through its API in the roles of adviser, member and broker, and checks what a
 * payment, an acceptance or a publication changes. Each test opens its own portal, and its
 * requests run in sequence because the later ones depend on what the earlier ones left behind.
 */
import { expect, test } from 'vitest'
import { cases } from '../../portal/city/cases'
import { openPortal } from '../support/portal'

test('an adviser who has paid is pinned in the project', async () => {
  const adviser = openPortal().as('adviser')
  const id = cases.house.withoutPhone
  const goods = { good_type: 'top', good_id: 0, good_num: 3, object_type: 'house_advisers', object_id: id }
  const { order_no } = (await adviser.post('order/create', goods)).data
  await adviser.post('order/pay', { order_no, pay_channel: 'balance' })
  const { data } = await adviser.get<{ id: number; date_top: string }[]>('adviser/house', { p: 100 })
  expect(Date.parse(data.find((house) => house.id === id)!.date_top)).toBeGreaterThan(Date.now())
})

test('an entrustment is accepted once, and only by a broker who was invited', async () => {
  const portal = openPortal()
  const outcomes = []
  // All four accounts try the same entrustment in turn, so the last one meets it after `agent` has
  // accepted it.
  for (const account of ['member', 'uncertifiedAgent', 'agent', 'agentWithoutQuota'] as const)
    outcomes.push((await portal.as(account).post('admin/sale/entrust/accept', { id: 3 })).status)
  expect(outcomes).toEqual(['error', 'error', 'success', 'error'])
})

test('a draft with an unpaid plan can be published without the plan, and uses a free publication', async () => {
  const { get, post } = openPortal().as('agent')
  const ownListings = async () => (await get<{ id: number }[]>('admin/sale/list')).data
  // The id is split off so that the copied fields describe a new listing.
  const { id: _id, ...like } = (await ownListings())[0]!
  const publish = (more: object) =>
    post('admin/sale/create', { ...like, xingming: '林晓', phone: '13800000011', ...more })

  const { data: held } = await publish({ top_goods_id: 4 })
  const fee = await post('admin/fee/publish/get', { type: 'publish', ...held })
  expect(fee.data).toMatchObject({ price: 29.7, is_publish_count_limit: 0 })

  const left = async () => (await get<{ num: number }>('resource/num?type=publish&object_type=sales')).data.num
  const before = await left()
  expect(await post('admin/sale/valid', { id: held.object_id, value: 1 })).toMatchObject({ status: 'success' })
  // Publishing must take exactly one from the number read before it.
  expect(await left()).toBe(before - 1)
  // An empty `date_top` shows that the unpaid plan had no effect.
  expect((await ownListings())[0]).toMatchObject({ id: held.object_id, is_draft: 0, is_valid: 1, date_top: '' })
})
