/*
 * Checks that a form sends its request once and tells the user the truth about the result, even if
 * the answer is late, lost or wrong. Most cases come from `actions`, where an entry names the
 * page, the user, the path and the expected message, and `prepare` fills in the form and returns
 * the button to tap. A test then sets a fault or holds the path, taps, and compares the message
 * with the requests in the log. The hold must be in place before the tap, and what the user does
 * meanwhile must happen before `release`. The later tests treat pages that open or close while a
 * request or a question is pending.
 */
import { cases } from '../../../portal/city/cases'
import type { App } from '../../support/app'
import { choose } from '../../support/choices'
import { expect, test } from '../../support/journey'
import {
  button,
  cardWith,
  field,
  fill,
  openPages,
  seesAfterPauses,
  sendAndStopWaiting,
  submitButton,
} from '../../support/steps'
import { actions, meanwhile, RESULT_UNKNOWN, type Action } from './posts'

/** Resolves to the number of successful POST requests. */
const done = async (app: App, path: string) => (await app.requests(path)).filter(({ refused }) => !refused).length

/**
 * Each entry sets up its fault, calls `send` at the right moment and rejects if the expected
 * message does not appear.
 */
const faults: Record<string, (app: App, action: Action, send: () => Promise<void>) => Promise<void>> = {
  // An action without a message of its own for an unknown result must show the ordinary one, so it
  // has to find out that the request succeeded.
  async 'response lost'(app, { path, message, messageIfUnknown = message }, send) {
    await app.loseAnswer(path)
    await send()
    await app.sees(messageIfUnknown)
  },
  async 'token expired, response late, back pressed meanwhile'(app, { path, message }, send) {
    await app.control('expire', {})
    const release = await app.hold({ path })
    await send()
    await expect.poll(() => app.requests(path)).toHaveLength(1)
    const href = app.page.url()
    // Tries both the back button of the phone and that of the browser. Neither may leave the page
    // while the request is in flight.
    for (const back of ['window.phone.pressBack()', 'history.back()']) await app.page.evaluate(back)
    await app.still()
    expect(app.page.url()).toBe(href)
    await release()
    await app.sees(message)
  },
}

for (const [name, action] of Object.entries(actions))
  test(`${name} is done once and reported`, async ({ app }) => {
    // One test runs the whole journey once for each fault, hence the long limit.
    test.setTimeout(300_000)
    for (const [fault, pass] of Object.entries(faults)) {
      // Without the reset, the request stored under the previous fault would still count and the
      // result could be 2.
      await app.reset()
      await app.open(action.from, { as: action.as, settings: action.settings, coarse: true })
      const target = await action.prepare(app)
      await app.settled()
      // Always tap twice.
      const send = () => target.evaluate((element: HTMLElement) => [element.click(), element.click()]).then(() => {})
      // A failure becomes the first line of its message instead of ending the test, so the next
      // fault is still tried and the number of requests is still compared.
      const outcome = await pass(app, action, send).then(
        () => 'reported',
        (reason: Error) => reason.message.split('\n')[0],
      )
      await app.settled()
      // The name of the fault stands on both sides, so that a failed comparison shows which one it
      // was. The 1 proves that the double tap was stored once.
      expect.soft([fault, outcome, await done(app, action.path)]).toEqual([fault, 'reported', 1])
    }
  })

for (const name of ['a withdrawal', 'a new client', 'a broker who is turned down'])
  test(`the result is shown if the portal finishes five seconds after a gateway timeout: ${name}`, async ({ app }) => {
    const { as, from, prepare, path, message } = actions[name]!
    await app.open(from, { as })
    const target = await prepare(app)
    // The gateway gives up at once, but the portal finishes 5000 ms later. The app has to keep
    // looking for the result, and the single request below shows that it does not send again.
    await app.fault({ path, times: 1, status: 504, body: '<h1>Gateway Timeout</h1>', late: 5000 })
    await target.click()
    await app.sees(message)
    expect(await app.requests(path)).toHaveLength(1)
  })

// With `done` the portal stores the request although it answers with an error. The same booking is
// therefore reported as failed in the second row and as successful in the third.
for (const [name, fault, shows] of [
  ['a payment', { message: '余额不足' }, '支付失败：余额不足'],
  ['a booked viewing', { message: '今天已预约' }, '提交失败，原因: 今天已预约'],
  ['a booked viewing', { message: '短信发送失败', done: true }, '提交成功'],
] as const)
  test(`${name} that fails with HTTP status 500 is reported as "${shows}"`, async ({ app }) => {
    const { as, from, prepare, path } = actions[name]!
    await app.open(from, { as })
    const target = await prepare(app)
    await app.fault({ path, status: 500, ...fault })
    await target.click()
    await app.sees(shows)
    expect(await app.requests(path)).toHaveLength(1)
  })

test('a refused withdrawal may be stored if the app could not search for it', async ({ app }) => {
  const { as, from, prepare, path } = actions['a withdrawal']!
  await app.open(from, { as })
  const target = await prepare(app)
  // Slows down the list in which the app would look for the withdrawal, so it cannot tell whether
  // the refusal is true and has to warn the user.
  await app.fault({ path: 'admin/balance/extract/applications', delay: 3000 })
  await app.fault({ path, status: 500, message: '短信发送失败', done: true })
  await target.click()
  await app.sees('短信发送失败，可能已经提交成功，请先查看再重试')
})

for (const [name, other, otherPath, changes] of meanwhile)
  test(`${name} is not reported as done because of another request by ${other}: ${otherPath}`, async ({ app }) => {
    const { as, from, prepare, path, message } = actions[name]!
    await app.open(from, { as })
    const target = await prepare(app)
    // The request of the user is held and then dropped, so it never succeeds. The similar one sent
    // meanwhile is the trap: the app could mistake it for its own.
    const release = await app.hold({ path, times: 1, drop: true })
    await target.click()
    await expect.poll(() => app.requests(path)).toHaveLength(1)
    const [asked] = await app.requests(path)
    // Copies the body of the held request and alters only what `changes` names, so that the two
    // are as alike as the case allows.
    const answer = await app.post(otherPath, { ...asked!.body, ...changes }, other)
    // If the other request had failed, there would be nothing to confuse and the test would pass
    // for no reason.
    expect(answer).toMatchObject({ status: 'success' })
    await release()
    await seesAfterPauses(app, RESULT_UNKNOWN)
    await app.misses(message)
  })

test('if two candidates are tapped on a slow connection, only the second one gets the vote', async ({ app }) => {
  await app.open(`/com/vote/board?id=${cases.vote.onceEach}`, { as: 'member' })
  const [first, second] = await app.read<{ id: number; title: string }[]>(`vote/object/list?id=${cases.vote.onceEach}`)
  // Holds the answer that both taps need, so that the second tap comes before the first has had an
  // effect.
  const release = await app.hold({ path: 'vote/project/rest' })
  for (const { title } of [first!, second!]) await cardWith(app, title).getByRole('button').click()
  await release()
  await app.sees(`确定投${second!.title}1票吗？`)
  await app.answer('确定')
  await app.sees('返回主页')
  await app.misses(`确定投${first!.title}1票吗？`)
  // One vote in the log, for the second candidate. The question for the first must not turn up
  // after this one either.
  expect((await app.requests('vote/pick')).map(({ body }) => body)).toEqual([{ object_id: second!.id }])
})

test('if two projects are tapped on a slow connection, the client form is for the second one', async ({ app }) => {
  await app.open('/main/merchant/list', { as: 'agent' })
  const projects = app.screen.getByRole('article')
  const name = await projects.nth(1).getByRole('heading').textContent()
  const release = await app.hold({ path: 'admin/distribution/client/access-report' })
  for (const at of [0, 1]) await projects.nth(at).getByRole('button', { name: '报备客户' }).click()
  await release()
  const popup = app.screen.getByRole('dialog', { name: '报备客户' })
  await popup.getByText(name!.trim()).waitFor()
  await fill(app, { 姓名: '欧阳明' })
  // An answer for the first project that arrives late could reset the form, so the name is read
  // again once everything has settled.
  await app.settled()
  expect(await popup.getByLabel('姓名').inputValue()).toBe('欧阳明')
})

/** Taps a push notification. Its page opens a second later, above the current one. */
const tapNotice = (app: App, url: string) => app.page.evaluate((message) => window.phone.tapPush(message), { url })

test('a question is dismissed when a push notification opens another page', async ({ app }) => {
  await app.open('/main/wallet/list', { as: 'member' })
  await cardWith(app, '120.00元').getByRole('button', { name: '取消提现申请' }).click()
  const question = app.page.locator('.van-dialog')
  await question.waitFor()
  await tapNotice(app, '/house/list')
  await app.at('housesList')
  // The question belongs to the page below. Left open, it could be confirmed on top of the wrong
  // page, and the empty log shows that closing it does not count as consent.
  await question.waitFor({ state: 'hidden' })
  expect(await app.requests('admin/balance/extract/cancel')).toEqual([])
})

test('a page opened by a push notification stays when a form below it closes, and the list below is refetched', async ({
  app,
}) => {
  await app.open('/main/crm/list', { as: 'agent' })
  await cardWith(app, '周雨桐').getByRole('button', { name: '客户跟进' }).click()
  await field(app, '跟进内容').fill('约了周六')
  await choose(app, '跟进方式')
  await tapNotice(app, '/house/list')
  // The form is sent within the second that the notification takes, so the form closes while the
  // new page is opening.
  await submitButton(app).click()
  await app.at('housesList')
  // The stack is listed from the bottom up. The form has gone from between the two pages, and the
  // page on top was not closed in its place.
  await expect.poll(() => openPages(app)).toEqual(['mainCrmList', 'housesList'])
  const before = (await app.requests('admin/client/list')).length
  await app.page.evaluate(() => window.phone.pressBack())
  // Returning to the list fetches it once more, and exactly once, because the form has changed a
  // client.
  await expect.poll(async () => (await app.requests('admin/client/list')).length).toBe(before + 1)
})

test('a published listing is shown in a list further down in the page stack', async ({ app }) => {
  await app.open('/main/sale/list', { as: 'agent' })
  await app.settled()
  await tapNotice(app, '/house/list')
  await app.at('housesList')
  // The stack is now the user's own listings, the house list and the form. The form returns to the
  // house list, so the list that must show the new listing lies one page further down.
  await tapNotice(app, '/main/sale/show?formName=sale_park')
  await app.at('mainSaleShow')
  await fill(app, { 车位标题: '近电梯车位', 车位描述: '产权车位。' })
  await submitButton(app).click()
  await app.at('housesList')
  await app.page.evaluate(() => window.phone.pressBack())
  await cardWith(app, '近电梯车位').waitFor()
})

test('a push notification opens its page only when a request in flight is settled', async ({ app }) => {
  await app.open(`/house/special/detail?id=${cases.special.started}`, { as: 'member' })
  const grab = button(app, '立即秒杀')
  const release = await app.hold({ path: 'houses/special/enroll/seckill' })
  await grab.click()
  await app.sees('数据提交中，请稍后...')
  await tapNotice(app, '/house/list')
  // The notification would open its page after a second, so these 1500 ms outlast it. The click
  // has to fail because the button cannot be reached while the request runs, and the page must
  // still be the same afterwards.
  await expect(grab.click({ timeout: 1500 })).rejects.toThrow()
  await app.at('housesSpecialDetail')
  await release()
  await app.sees('秒杀成功')
  await app.at('housesList')
  expect(await app.requests('houses/special/enroll/seckill')).toHaveLength(1)
})

test('offline, a failed request is not reported as possibly successful', async ({ app }) => {
  await app.open('/main/userinfo/signin', { as: 'member' })
  await app.sees('立即签到')
  // The connection is cut after the page has loaded. The request then cannot have reached the
  // portal, so a warning that it may have succeeded would be wrong.
  await app.ownPage.context().setOffline(true)
  await app.tap('立即签到')
  await app.sees('服务器连接错误')
  expect(await app.text(RESULT_UNKNOWN).count()).toBe(0)
})

test('the user can stop waiting for a slow response, and a retry gets the response of the first request', async ({
  app,
}) => {
  const { path, prepare, from, message } = actions['a withdrawal']!
  await app.open('/main/wallet/list', { as: 'member' })
  await app.open(from, { as: 'member' })
  const send = await prepare(app)
  const release = await app.hold({ path })
  await sendAndStopWaiting(app, path, () => send.click())
  await app.sees('没有收到回复，可能已经提交成功，请先查看再重试')
  await app.answer('确定')
  // The first request is still held when the user taps again. The retry has to wait for that
  // answer, as the single request in the log confirms.
  await send.click()
  await release()
  await app.sees(message)
  expect(await app.requests(path)).toHaveLength(1)
})

test('a deposit cannot be paid before the coupons have loaded, and uses them', async ({ app }) => {
  await app.open(`/house/online/live?id=${cases.selection.open}`, { as: 'member' })
  await app.tap('领取优惠券')
  await app.sees('领取成功')
  // The coupon was obtained above, and its list is held before the page opens. Paying at this
  // point would create the order without the discount.
  const release = await app.hold({ path: 'choose-room/coupon/enroll/list' })
  await app.open(`/house/online/detail?id=${cases.selection.open}&room_id=${cases.room.withDeposit}`, { as: 'member' })
  await app.tap('立即下单')
  expect(await button(app, '下单支付').isDisabled()).toBe(true)
  await release()
  await app.sees('抵扣200元')
  await app.tap('下单支付')
  await app.at('mainPayPay')
  // The order carries the number of a coupon. Its value is left open because the portal assigns
  // it.
  expect(await app.requests('order/create')).toMatchObject([{ body: { coupon_id: expect.any(Number) } }])
})

test('an order cannot be created before the rules for points have loaded', async ({ app }) => {
  // The rules for points come with the settings, so these are held from the start.
  const release = await app.hold({ path: '/system_setting.json' })
  await app.open(`/main/refresh/zhineng?id=${cases.sale.fractionalPrice}&object_type=sales`, { as: 'agent' })
  // This tap comes too early and must have no effect later either: after the rules appear there is
  // still no order, and it takes a second tap to create one.
  await button(app, '立即刷新').click()
  await release()
  await app.screen.getByRole('group', { name: '积分抵扣' }).waitFor()
  expect(await app.requests('order/create')).toEqual([])
  await button(app, '立即刷新').click()
  await app.at('mainPayPay')
})
