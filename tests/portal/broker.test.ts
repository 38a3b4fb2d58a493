import { expect, test } from 'vitest'
import { cases } from '../../portal/city/cases'
import { openPortal } from '../support/portal'

test('an adviser who has paid is topped in the project', async () => {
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
  for (const account of ['member', 'uncertifiedAgent', 'agent', 'agentWithoutQuota'] as const)
    outcomes.push((await portal.as(account).post('admin/sale/entrust/accept', { id: 3 })).status)
  expect(outcomes).toEqual(['error', 'error', 'success', 'error'])
})
