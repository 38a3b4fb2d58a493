import { cases } from '../../../portal/city/cases'
import type { App } from '../../support/app'
import { benchTest as test, expect } from '../../support/journey'
import { submitButton } from '../../support/steps'

const OFFERS = '/bench/cards/offers'

const offer = (app: App, kind: string) => app.screen.getByRole('article', { name: kind })
const signUp = (app: App, kind: string) => offer(app, kind).getByRole('button', { name: /^立即/ }).click()
const submit = (app: App) => submitButton(app).click()

test('a free enrolment ends with its popup, and a title opens its offer', async ({ app }) => {
  await app.open(OFFERS, { as: 'member' })
  expect(await offer(app, 'spentPacket').innerText()).toContain('剩余0个')
  await signUp(app, 'freeGroup')
  await submit(app)
  await app.sees('提交成功')
  expect(await app.requests('houses/groupbuy/enroll/create')).toMatchObject([
    { body: { house_groupbuy_id: cases.groupbuy.free, phone: expect.stringMatching(/^1\d{10}$/) } },
  ])
  await app.misses('团购报名')
  await offer(app, 'tour').getByRole('button').first().click()
  await app.at('housesGroupDetail')
})

test.for([
  ['booking', 'appointment/create', { object_type: 'houses', object_id: cases.house.complete }],
  ['activity', 'houses/activity/enroll/create', { house_activity_id: expect.any(Number) }],
  ['tour', 'condo-tour/enroll/create', { condo_tour_id: cases.tour.running }],
] as const)('signing up for the %s posts to %s', async ([kind, path, body], { app }) => {
  await app.open(OFFERS, { as: 'member' })
  await signUp(app, kind)
  await submit(app)
  await app.sees('提交成功')
  expect(await app.requests(path)).toMatchObject([{ body }])
  await app.screen.getByRole('form').waitFor({ state: 'hidden' })
})

test.for([
  ['paidGroup', { good_type: 'groupbuy', good_id: cases.groupbuy.paid }],
  ['paidPacket', { good_type: 'red_packet', good_id: cases.redPacket.paid }],
] as const)('%s goes on to the checkout', async ([kind, goods], { app }) => {
  await app.open(OFFERS, { as: 'member' })
  await signUp(app, kind)
  await app.screen.getByRole('form').waitFor()
  expect(await app.text(/本次需要支付[\d.]+元/).count()).toBe(kind === 'paidPacket' ? 1 : 0)
  await submit(app)
  await app.at('mainPayPay')
  await app.sees('立即支付')
  expect(await app.requests('order/create')).toMatchObject([{ body: goods }])
  expect(app.page.url()).toMatch(/order_no=\w+&order_price=[\d.]+&backIndex=1/)
})

test('a visitor may take a free red packet, but logs in for a paid one', async ({ app }) => {
  await app.open(OFFERS)
  await signUp(app, 'freePacket')
  await app.sees('红包报名')
  await app.tap('关闭')
  await signUp(app, 'paidPacket')
  await app.at('mainLoginLogin')
})
