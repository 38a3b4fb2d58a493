/*
 * Drives the member's upgrade, renewal, VIP, points and sign-in pages through a browser, and
 * compares what the screen shows with the requests that the app sent. Server answers are shaped
 * before the tap that triggers them: a fault makes a request fail, and a hold keeps its response
 * back until the test releases it. Two small locators and one payment routine are shared, while
 * each test opens the app itself with its own user. Request counts include failed attempts, so
 * adding a tap that sends something shifts the numbers expected further down in the same test.
 */
import type { App } from '../../support/app'
import { answerChanged, answerWith } from '../../support/form'
import { expect, test } from '../../support/journey'
import { button, logInByCode, lookAwayForLong, posted, sendForm, shownQuery } from '../../support/steps'
import { IPHONE } from './steps'

/**
 * Returns a polling expectation, not the texts, so callers have to await the matcher. The cells
 * are read again until they match, which covers a table that is still loading.
 */
const rightsRow = (app: App, name: string) =>
  expect.poll(() => app.screen.getByRole('row', { name }).getByRole('cell').allTextContents())
const pointsBox = (app: App) => app.screen.getByRole('group', { name: '积分抵扣' }).getByRole('spinbutton')

/**
 * Expects the checkout to be open or about to open, because it first waits for that page. It
 * returns right after the tap on the pay button, so the caller waits for whatever page follows.
 */
async function payFromBalance(app: App) {
  await app.at('mainPayPay')
  await app.screen.getByRole('radio', { name: /余额/ }).click()
  await button(app, /支付/).click()
}

test('the table of rights ignores late responses for other tabs, and is hidden after a failure', async ({ app }) => {
  const path = 'user/update/role-resource-configs'
  await app.open('/main/update/list', { as: 'member' })
  await rightsRow(app, '总共房源模板发布').toEqual(['总共房源模板发布', '5', '20'])

  // Only the next two responses are held. The tab tapped next uses up both, so the tab after it
  // gets its answers at once.
  const release = await app.hold({ path, times: 2 })
  await app.tap('置业顾问')
  await app.misses('每日二手房发布')
  // Both held requests must be on their way before the next tap. Otherwise a hold could catch a
  // response for the third tab instead, and nothing would arrive late.
  await expect.poll(() => app.requests(path)).toHaveLength(4)
  await app.tap('经纪公司')
  await app.sees('高级经纪公司')
  await release()
  await app.settled()
  // The late answers have arrived by now. If they had replaced the table, this row would not show
  // 50 and 50, the rights of the tab that is open.
  await rightsRow(app, '每日二手房发布').toEqual(['每日二手房发布', '50', '50'])

  await app.fault({ path, times: 1, message: '服务繁忙' })
  await app.tap('售楼公司')
  await app.sees('服务繁忙')
  await app.misses('会员资费')
  await app.tap('申请升级')
  await expect.poll(() => shownQuery(app)).toEqual({ formName: 'update_company' })
})

test('a refused application can be sent again for another account type, with its data', async ({ app }) => {
  const application = await app.read<{ attrs: object }>('user/update/application', 'memberUpgradeRefused')
  // The refused application is given the type agent, while the test later picks the company type.
  // The posted type can therefore only come from that choice.
  const attrs = { ...application.attrs, account_type_key: 'agent' }
  await app.open('/main/index', { as: 'memberUpgradeRefused' })
  // A failed request is not treated as a missing application.
  await app.fault({ path: 'user/update/application', times: 1, status: 500 })
  await app.tap('马上升级')
  await app.text('刷新').waitFor()
  // Answers one request only, so the status read after sending comes from the server again and can
  // show the new state.
  await answerWith(app, 'user/update/application', { ...application, attrs }, { times: 1 })
  await app.tap('刷新')
  await app.sees('头像不是本人照片')
  const chips = app.screen.getByRole('group', { name: '会员类型' }).getByRole('button')
  expect(await chips.allTextContents()).toEqual(['经纪公司', '置业顾问', '售楼公司'])

  await app.tap('售楼公司')
  await app.at('mainUpdateShow')
  await sendForm(app, { 公司简称: '嘉怡置业', 公司地址: '滨江路8号' })
  // The text in dpgg was not typed in this test. Finding it in the request shows that the data of
  // the refused application is carried over.
  expect(await posted(app, 'user/update/update')).toMatchObject({
    id: 2,
    account_type_key: 'company',
    dpgg: '熟悉滨江一带的二手房。',
  })
  await app.at('mainIndex')
  await app.tap('马上升级')
  await app.sees('升级申请状态(售楼公司)')
  await app.sees('审核中')
})

test('an open page shows that an application was sent again on another phone', async ({ app }) => {
  await app.open('/main/update/list', { as: 'memberUpgradeRefused' })
  await app.sees('未通过')
  await answerChanged(app, 'user/update/application', { status: 0 }, 'memberUpgradeRefused')
  await lookAwayForLong(app)
  await app.sees('审核中')
  expect(await button(app, '重新申请').count()).toBe(0)
})

test('a renewal extends the membership, and does not spend points that cannot be deducted', async ({ app }) => {
  // With these settings 300 points take 3元 off the quarterly card, but 0元 off the monthly one,
  // although the typed number is the same.
  await app.open('/main/index', { as: 'agent', settings: { 'points.user_point_deduct_min_amount': '200' } })
  await app.tap('立即续期')
  await app.tap('季卡')
  await pointsBox(app).fill('300')
  await app.sees('积分抵扣3元')
  await app.sees('￥355.00')
  await app.tap('月卡')
  await app.sees('积分抵扣0元')
  // Remembers the last date on the page before the order is made. The home page must show this
  // same text after the payment.
  const promised = (await app
    .text(/^\d{4}-\d\d-\d\d \d\d:/)
    .last()
    .textContent())!.trim()

  await app.tap('生成升级订单')
  // An exact comparison: a user_point field would fail it, although 300 was typed, because nothing
  // is deducted for this card.
  expect(await posted(app, 'order/create')).toEqual({
    good_num: 1,
    good_type: 'account_update',
    good_id: 1,
    title: '月卡',
  })
  await payFromBalance(app)
  await app.at('mainIndex')
  await app.sees(`会员到期时间: ${promised}`)
})

test('a member who has paid for VIP, partly in points, is a VIP', async ({ app }) => {
  await app.open('/main/vip', { as: 'memberUpgradeRefused' })
  await pointsBox(app).fill('250')
  await app.fault({ path: 'order/create', times: 1, message: '服务繁忙' })
  await app.tap('升级VIP')
  await app.sees('订单创建失败：服务繁忙')
  await app.answer('确定')

  await app.tap('升级VIP')
  // The 2 counts the attempt that failed above. The points typed before that failure must still be
  // part of the second order.
  expect(await posted(app, 'order/create', 2)).toEqual({ good_type: 'vip', good_num: 1, user_point: 250 })
  // Hold the profile. Until it contains the VIP status, a second order must not be paid either.
  const release = await app.hold({ path: 'user/profile' })
  await payFromBalance(app)
  await app.at('mainVip')
  await app.tap('升级VIP')
  // The third order is sent while the profile is still held, so the app cannot yet know from it
  // that the user is a VIP.
  await posted(app, 'order/create', 3)
  await release()
  await app.screen.getByText('您已是VIP会员！').waitFor()
  expect(await button(app, '升级VIP').count()).toBe(0)
  // The balance after 250 points were taken once. Paying the later order with points as well would
  // change it.
  expect(await app.read('user/profile', 'memberUpgradeRefused')).toMatchObject({ point: 50 })
})

test('an iPhone offers no points for an order, because its checkout takes no payment', async ({ app }) => {
  await app.open('/main/vip', { as: 'memberUpgradeRefused', device: IPHONE })
  // Counting does not wait, so the page must be shown first. On a page still loading, the count of
  // 0 below would prove nothing.
  await button(app, '升级VIP').waitFor()
  expect(await pointsBox(app).count()).toBe(0)
  await app.tap('升级VIP')
  await app.sees('IOS端暂不支持操作，请前往小程序操作')
  expect(await posted(app, 'order/create')).toEqual({ good_type: 'vip', good_num: 1 })
})

test('points chosen for an order are still chosen after a new login', async ({ app }) => {
  await app.open('/main/vip', { as: 'memberUpgradeRefused' })
  await pointsBox(app).fill('250')
  await app.fault({ path: 'order/create', times: 1, code: 4010 })
  await app.tap('升级VIP')
  await app.answer('确定')
  await logInByCode(app, '13800000006')
  await app.at('mainVip')
  await app.settled()
  expect(await pointsBox(app).inputValue()).toBe('250')
})

test('the total of points is refetched with the list when the user returns', async ({ app }) => {
  await app.open('/main/integral/list', { as: 'member' })
  await app.sees('我的积分: 2000分')
  await app.page.evaluate(() => window.phone.tapPush({ url: '/news/detail?id=1' }))
  await app.screen.getByRole('textbox').fill('这篇文章写得很清楚，谢谢')
  // Signs in with a direct request, not through the open page. The app learns of these points only
  // by asking for the total again.
  await app.post('user/clock/mark', {}, 'member')
  await app.tap('发送')
  await posted(app, 'comment/create')
  await app.page.goBack()
  await app.sees('我的积分: 2010分')
})

test('a daily sign-in shows its success only after the response, and a finished task adds its points', async ({
  app,
}) => {
  await app.open('/main/userinfo/signin', { as: 'member' })
  await app.fault({ path: 'user/clock/mark', times: 1, message: '服务繁忙' })
  await app.tap('立即签到')
  await app.sees('服务繁忙')

  const release = await app.hold({ path: 'user/clock/mark' })
  await app.tap('立即签到')
  // A dispatched event skips the checks that a normal click waits for, so it reaches the button
  // even if something covers or disables it.
  await button(app, '立即签到').dispatchEvent('click')
  await posted(app, 'user/clock/mark', 2)
  expect(await app.text('签到成功').count()).toBe(0)
  await release()
  await app.sees('恭喜你获得10积分')
  await app.sees('已连续签到3天')
  await app.tap('关闭')
  // One failed sign-in and one held sign-in make two. The extra click during the wait must not
  // have sent a third.
  expect(await app.requests('user/clock/mark')).toHaveLength(2)

  const reported = await app.hold({ path: 'task/end' })
  // Counted just before the task, so that the check below needs no fixed number of earlier
  // requests.
  const { length } = await app.requests('user/clock/logs')
  await button(app, /浏览热门楼盘/).click()
  await expect.poll(() => app.requests('task/end')).toHaveLength(1)
  await app.page.evaluate(() => window.phone.pressBack())
  // Returning refetches the log while the report of the finished task is still held. That answer
  // cannot include the task, so the completed state must come after the release.
  await expect.poll(() => app.requests('user/clock/logs')).toHaveLength(length + 1)
  await reported()
  await app.sees('任务完成，获得5积分')
  await button(app, /浏览热门楼盘.*已完成/).waitFor()
  await app.tap('积分记录')
  // The 2000 points that this member starts with, plus 10 for the sign-in and 5 for the task.
  await app.sees('我的积分: 2015分')
})
