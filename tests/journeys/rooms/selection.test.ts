/*
 * Plays through choosing a room in an online sales event: coupon, order, deposit, login on the
 * way, and booking a viewing. Each test opens an event by its id and a room within it, acts as a
 * member, an agent or a visitor, and checks both the page and the requests sent. The request
 * checks guard what a page can't show, such as a second order or a coupon that should not have
 * been used.
 */
import { cases } from '../../../portal/city/cases'
import type { App, OpenOptions } from '../../support/app'
import { expect, test } from '../../support/journey'
import { button, cardWith, field, fill, lastQuery, logInByCode, posted } from '../../support/steps'

const { open, inside, emptyHall } = cases.selection
const MEMBER = '13800000001'

/**
 * A room is addressed together with its event, so both ids are needed. Without options the page
 * opens with no account named, as for a visitor.
 */
const visitRoom = (app: App, id: number, room_id: number, options?: OpenOptions) =>
  app.open(`/house/online/detail?id=${id}&room_id=${room_id}`, options)

test("a member can pay a deposit for a room with the event's coupon, but only once", async ({ app }) => {
  await app.open(`/house/online/live?id=${open}`, { as: 'member' })
  await app.tap('领取优惠券')
  await app.sees('领取成功')
  await app.tap('选房大厅')
  await app.screen.getByRole('link', { name: /^203/ }).first().click()
  await app.tap('立即下单')
  await app.sees('抵扣200元')
  await app.tap('下单支付')
  await app.at('mainPayPay')
  // Comparing with an array also checks its length, so exactly one order may have been created.
  // `choose_id` is a string here, unlike the numeric `good_id`.
  expect(await app.requests('order/create')).toMatchObject([
    { body: { good_type: 'choose_room_deposit', good_id: cases.room.withDeposit, choose_id: `${open}` } },
  ])
  // The coupon's 200 is already taken off: 300 is what remains to be paid.
  await app.sees('300')
  await app.screen.getByRole('radio', { name: '余额支付' }).click()
  await app.tap('立即支付')
  await app.at('housesOnlineDetail')
  await app.sees('您已下单')

  await app.open('/main/order/list', { as: 'member' })
  await cardWith(app, '选房定金').getByText('203房').click()
  await app.at('housesOnlineDetail')
  await app.sees('您已下单')
})

test('a visitor logs in, orders a room without a deposit, and sees that at once', async ({ app }) => {
  await visitRoom(app, open, cases.room.unsold)
  await app.tap('立即下单')
  await logInByCode(app, '13800000011')
  await app.at('housesOnlineDetail')
  // The first tap only led to the login, so the order has to be tapped again, once the room's page
  // has finished reloading its data.
  await app.settled()
  await app.tap('立即下单')
  await app.sees('下单成功')
  await button(app, '您已下单').click()
  // One request in all: neither the tap before the login nor the one on 您已下单 may have placed
  // another order.
  expect(await app.requests('choose-room/deposit/create')).toHaveLength(1)
})

test("a login on a room's page shows the user's own order", async ({ app }) => {
  await visitRoom(app, open, cases.room.ordered)
  await app.tap('此房已锁定')
  await logInByCode(app, MEMBER)
  await app.sees('您已下单')
})

test('a gift coupon is added automatically and not used for orders, and a refused order closes the popup', async ({
  app,
}) => {
  await app.open(`/house/online/live?id=${inside}`, { as: 'agent' })
  // No tap precedes this request, so the page itself must have claimed the coupon. That is also
  // why the button for claiming one must be absent.
  await posted(app, 'choose-room/coupon/enroll/create')
  expect(await button(app, '领取优惠券').count()).toBe(0)

  await visitRoom(app, inside, cases.room.inside, { as: 'agent' })
  await app.tap('立即下单')
  await app.settled()
  await app.misses('使用优惠券')
  // The refusal carries one message per field instead of a single text. The page has to join them
  // with a comma, as the next check shows.
  await app.fault({ path: 'order/create', body: { status: 'error', data: { room: '房源已锁定', coupon: '请重选' } } })
  await app.tap('下单支付')
  await app.sees('房源已锁定,请重选')
  await app.misses('定金金额')
  expect((await app.requests('order/create'))[0]!.body).not.toHaveProperty('coupon_id')
})

test('a user who is not on the list for an internal sale sees that', async ({ app }) => {
  await visitRoom(app, inside, cases.room.inside, { as: 'member' })
  await app.tap('不可下单')
  await app.sees('您暂不在内购名单中')
})

test('the hall loads further buildings at its bottom, and narrows to one', async ({ app }) => {
  await app.open(`/house/online?id=${open}`)
  await app.sees('1#1单元')
  await app.settled()
  await app.scroll()
  await lastQuery(app, 'choose-room/rooms').toMatchObject({ page: '2' })
  await app.screen.getByRole('tab', { name: '6#' }).click()
  // Choosing a building starts again at page 1, although page 2 had been loaded. The exact
  // comparison also rules out leftover parameters.
  await lastQuery(app, 'choose-room/rooms').toEqual({ choose_id: `${open}`, build_id: '16', num_unit: '0', page: '1' })
  await expect.poll(() => app.screen.getByRole('article').count()).toBe(6)
})

test('an online viewing can be booked without rooms on sale, and with a member of the staff', async ({ app }) => {
  await app.open(`/house/online?id=${emptyHall}`, { as: 'member' })
  await app.tap('在线预约')
  await expect.poll(() => field(app, '手机').inputValue()).toBe(MEMBER)
  await fill(app, { 姓名: '林晚', 身份证: '11010519491231002X' })
  await app.tap('提交表单')
  await app.at('housesOnlineList')
  // Booked from the hall, the viewing belongs to no member of the staff, which is sent as 0. The
  // second half starts from 咨询 and has to carry an `adviser_id` in the address.
  expect(await app.requests('choose-room/appointment/create')).toMatchObject([{ body: { adviser_id: 0 } }])

  await app.tap('咨询')
  await button(app, '在线预约').first().click()
  await app.at('housesOnlineShow')
  // The name typed as 林晚 may appear only in masked form.
  await app.sees('林**')
  expect(app.page.url()).toMatch(/adviser_id=\d+/)
})
