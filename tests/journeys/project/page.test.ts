/*
 * Exercises the detail page of a project, from its navigation and section bar to subscriptions,
 * bookings, calls, payment and sharing. Each test picks a project with the feature it needs, opens
 * it through one shared helper, acts as a user, and then checks both the screen and the requests
 * or phone calls that were recorded. Answers that are held, changed or made to fail are arranged
 * before the step that triggers them. The record of requests spans repeated openings within a
 * test, so the counts cover the whole test.
 */
import { cases } from '../../../portal/city/cases'
import { accounts } from '../../../portal/city/users'
import type { App, OpenOptions } from '../../support/app'
import { answerChanged } from '../../support/form'
import { expect, test } from '../../support/journey'
import { button, lastQuery, logInByCode, phoneAnswers, posted, sendForm, shownQuery } from '../../support/steps'

const { house } = cases

/**
 * Returns once the disclaimer is visible, which does not mean that every section has loaded.
 * `more` is appended as it stands, so it has to start with `&` and be escaped already.
 */
async function openProject(app: App, id: number, options?: OpenOptions, more = '') {
  await app.open(`/house/detail?id=${id}${more}`, options)
  await app.sees('免责声明')
}

const section = (app: App, id: string) => app.screen.locator(`#${id}`)
const bar = (app: App) => app.screen.locator('.section-tabs')
/**
 * Flattens the argument lists of all dialler calls into one list, so a single call with one number
 * reads as `['number']`.
 */
const dialled = (app: App) => expect.poll(async () => (await app.phoneCalls('dialler', 'call')).flat())

test('the grid leads to each sub-page and back', async ({ app }) => {
  await openProject(app, house.complete)
  const entries = {
    详情: 'housesMoredetail',
    户型: 'housesDoorList',
    相册: 'housesPhotoList',
    楼盘动态: 'housesNews',
    点评: 'housesCommentList',
    沙盘: 'housesBuild',
    配套: 'housesMapHouse',
    实时动态: 'housesAdviser',
    历史价格: 'housesPrices',
    计算器: 'housesCalculateCalculate',
  }
  // Each round ends on the project page again, because the next button is looked for there.
  for (const [name, route] of Object.entries(entries)) {
    await app.screen.getByLabel('楼盘导航').getByRole('button', { name, exact: true }).click()
    await app.at(route)
    expect(shownQuery(app).id).toBe(String(house.complete))
    await app.tap('返回')
    await app.at('housesDetail')
  }
})

test('the section bar names what the project has, and jumps to it', async ({ app }) => {
  const tabs = () => expect.poll(async () => (await bar(app).getByRole('tab').allTextContents()).join(' '))
  await openProject(app, house.complete)
  await app.scroll(400)
  await tabs().toBe('基本信息 楼盘时光 活动 顾问 动态 户型 沙盘 周边 点评 问答')
  await bar(app).getByText('户型').click()
  // A precision of -1 allows a difference of less than 5 pixels, so the section may stop anywhere
  // between 83 and 93. Polling waits for the scrolling to end.
  await expect.poll(async () => (await section(app, 'huxing').boundingBox())!.y).toBeCloseTo(88, -1)
  await expect.poll(() => bar(app).getByRole('tab', { selected: true }).textContent()).toBe('户型')

  await openProject(app, house.plain)
  await app.scroll(400)
  await tabs().toBe('基本信息 活动 户型')
  // Two projects have been opened but only one request for reviews was made: the plain one, which
  // has no tab for them, must not add another.
  expect(await app.requests('comment/list')).toHaveLength(1)
})

test('a part that is slow or fails holds up no other', async ({ app }) => {
  await app.fault({ path: 'push/resources/inner', status: 500 })
  const release = await app.hold({ path: 'adviser/trend/list-by-house' })
  await openProject(app, house.complete)
  await app.screen.locator('.gallery .v-image--success').waitFor()
  // The picture above has loaded while the answer for this section is still held, so 0 shows that
  // the page did not wait for it.
  expect(await section(app, 'status').count()).toBe(0)
  await release()
  await section(app, 'status').waitFor()
})

test('one tap subscribes to every kind of news; with no kinds nothing is posted', async ({ app }) => {
  await openProject(app, house.redPacket, { as: 'member' })
  await app.tap('楼盘订阅')
  await app.sees('楼盘订阅成功')
  const body = await posted(app, 'houses/intention/create/quickly')
  // The pattern wants a comma next to the kind. `kaipantongzhi` alone does not match, so the test
  // fails if only one kind is subscribed to.
  expect(body).toMatchObject({ house_id: house.redPacket, category: expect.stringMatching(/kaipantongzhi,|,kaipan/) })

  await openProject(app, house.invitesSubscription, { as: 'member', settings: { 'category.intention_type.items': [] } })
  await app.tap('立即订阅')
  await app.sees('暂无可订阅的内容')
  await app.misses('一键订阅提醒')
  // This one request is from the first project; the second, opened with an empty list of kinds,
  // has added none.
  expect(await app.requests('houses/intention/create/quickly')).toHaveLength(1)
})

test('a login removes the login mask, and the invitation then books a viewing with the sharer once', async ({
  app,
}) => {
  const settings = { 'house_config.open_by_login': '1' }
  await openProject(app, house.invitesBooking, { settings }, `&share_from=${accounts.adviser.id}`)
  // The invitation must not show while the login mask is still there. The check at this point also
  // proves that the later one is caused by the login.
  expect(await app.text('一键预约看房').count()).toBe(0)
  await app.tap('授权登陆，查看完整内容')
  await logInByCode(app, '13800000001')
  await app.at('housesDetail')
  await app.misses('授权登陆，查看完整内容')
  await app.tap('立即预约')
  expect(await posted(app, 'appointment/create/quickly')).toMatchObject({
    object_type: 'houses',
    object_id: house.invitesBooking,
    share_from: String(accounts.adviser.id),
  })
  await app.misses('一键预约看房')

  // The page is loaded afresh, so the booking must now be known from the server and not from the
  // memory of the page.
  await openProject(app, house.invitesBooking, { as: 'member' })
  expect(await app.text('一键预约看房').count()).toBe(0)
})

/**
 * The possible shapes of the server's field. An empty array and the text "0" are both truthy in
 * JavaScript, so a bare truth test would take them for bookings.
 */
const bookings: [name: string, my_appoinment: unknown, isInvited: boolean][] = [
  ['a booking', { id: 3 }, false],
  ['a date', '2026-05-31 09:30:00', false],
  ['a list of bookings', [{ id: 3 }], false],
  ['an empty list', [], true],
  ['the text "0"', '0', true],
]
for (const [name, my_appoinment, isInvited] of bookings)
  test(`a project ${isInvited ? 'invites' : 'does not invite'} to book if the server sends ${name}`, async ({
    app,
  }) => {
    // The answer has to be changed before the page opens and asks for it.
    await answerChanged(app, `houses/get?id=${house.invitesBooking}`, { my_appoinment })
    await openProject(app, house.invitesBooking)
    expect(await app.text('一键预约看房').count()).toBe(isInvited ? 1 : 0)
  })

test('a member who has booked a viewing is not offered it again by the login', async ({ app }) => {
  const booking = { object_type: 'houses', object_id: house.invitesBooking, title: '看房', date_appointment: 1 }
  // The booking is made for the member directly, while the page below opens without a login and
  // cannot know of it yet.
  await app.post('appointment/create/quickly', booking, 'member')
  await openProject(app, house.invitesBooking)
  await app.tap('立即预约')
  // Held only after the page has opened, so it catches the project's reload after the login. The
  // next tap then happens before the page can learn of the booking.
  const release = await app.hold({ path: 'houses/get' })
  await logInByCode(app, '13800000001')
  await app.at('housesDetail')
  await app.tap('立即预约')
  await release()
  await app.misses('一键预约看房')
  // Lets outstanding work finish, so that a late second booking would still be counted.
  await app.settled()
  expect(await app.requests('appointment/create/quickly')).toHaveLength(1)
})

test("an adviser's share calls the adviser, recommends their projects and hides the others", async ({ app }) => {
  const release = await app.hold({ path: 'user/get' })
  await openProject(app, house.complete, {}, `&share_from=${accounts.adviser.id}`)
  // While the sharer's account is held, the page must not fetch the general recommendations, which
  // an adviser's own projects would have to replace.
  expect(await app.requests('houses/list')).toEqual([])
  await release()
  await lastQuery(app, 'adviser/house').toMatchObject({ user_id: String(accounts.adviser.id) })
  await app.sees('楼盘推荐')
  expect(await section(app, 'adviser').count()).toBe(0)
  await phoneAnswers(app, 'dialler', 'call', 'success')
  await button(app, /^电话咨询 保护你的真实号码/).click()
  const called = { object_type: 'houses', user_id: String(accounts.adviser.id) }
  await lastQuery(app, 'secret-no/get').toMatchObject(called)
  await button(app, /^在线微聊/).click()
  await app.at('housesAdvisers')
})

test('a reminder and the booking card post their forms', async ({ app }) => {
  await openProject(app, house.lottery, { as: 'member' })
  await button(app, '摇号提醒').click()
  await sendForm(app, {})
  expect(await posted(app, 'houses/intention/create')).toMatchObject({ category: 'yaohaotixing' })
  // The first form must be gone before the next button is tapped, as it could still cover the
  // page.
  await app.screen.getByRole('form').waitFor({ state: 'hidden' })

  await section(app, 'activity').getByRole('button', { name: '立即报名' }).first().click()
  await app.screen.getByRole('dialog', { name: '预约看房' }).waitFor()
})

test('a paid offer goes to the checkout, and the page keeps its place at the return', async ({ app }) => {
  await openProject(app, house.complete, { as: 'member' })
  await section(app, 'activity').getByLabel('展开').click()
  await section(app, 'activity').getByRole('button', { name: '立即领取' }).first().click()
  await sendForm(app, {})
  await app.at('mainPayPay')
  expect(shownQuery(app)).toMatchObject({ backIndex: '1' })
  await app.screen.getByRole('radio', { name: '余额支付' }).click()
  await app.tap('立即支付')
  await app.at('housesDetail')
  // A second request for the project shows that the page refreshed its data after the payment.
  await expect.poll(async () => (await app.requests('houses/get')).length).toBeGreaterThan(1)
  // The label to fold the section is only there while it is unfolded, so the state from before the
  // checkout has survived the refresh.
  await section(app, 'activity').getByLabel('收起').waitFor()
})

test('a lottery shows only the groups and the texts that it has', async ({ app }) => {
  await openProject(app, house.lotteryEarly)
  // Neither the talent group nor a percentage may appear, since a missing value could otherwise
  // leave an empty row or a bare percent sign.
  expect(await section(app, 'lotteryInfo').textContent()).not.toMatch(/人才房|%/)
  expect(await button(app, '摇号公示').isDisabled()).toBe(true)
  await app.tap('销售计划')
  await app.sees('本次推出三栋')
})

test("the buyers' group asks for its code once, and gives the site's account", async ({ app }) => {
  await openProject(app, house.complete)
  for (const _ of [1, 2]) {
    await phoneAnswers(app, 'clipboard', 'write', undefined)
    await app.tap('购房群')
    await app.screen.getByLabel('查看二维码').waitFor()
    await app.tap('点击复制微信号')
    await app.sees('复制成功！')
    await app.tap('关闭')
    await app.misses('点击复制微信号')
  }
  // The list must have exactly one entry although the dialog was opened twice: the second opening
  // uses the code already fetched.
  expect(await app.requests('qrcode')).toMatchObject([{ query: { path: 'house/detail', function_type: 'house_qun' } }])
  expect((await app.phoneCalls('clipboard', 'write'))[0]).toEqual(['lanjiang-goufang'])
})

test('an adviser applies, and hears of a failure', async ({ app }) => {
  await openProject(app, house.plain, { as: 'adviser' })
  for (const message of ['申请成功，等待审核！', '申请失败，']) {
    await app.tap('入驻')
    await app.answer('确定')
    await app.sees(message)
    // Set at the end of the first round, so the first application succeeds and the second is
    // refused.
    await app.fault({ path: 'adviser/house/apply', message: '服务繁忙' })
  }
})

// The same gesture is tried with touch and with a mouse, because browsers report them as different
// events.
for (const mouse of [false, true])
  test(`the cover calls an adviser, and a swipe takes it away (mouse: ${mouse})`, async ({ app }) => {
    await openProject(app, house.flagship, { mouse })
    const cover = () => app.screen.getByLabel('品牌封面')
    await cover().getByLabel('电话咨询').click()
    await app.screen.getByRole('dialog', { name: '联系置业顾问' }).getByLabel('电话咨询').first().click()
    await lastQuery(app, 'secret-no/get').toMatchObject({ object_type: 'users' })

    await openProject(app, house.flagship, { mouse })
    if (mouse) {
      await app.page.mouse.move(190, 400)
      await app.page.mouse.down()
      // Several intermediate moves make this a drag upwards over 250 pixels instead of a single
      // jump.
      await app.page.mouse.move(190, 150, { steps: 4 })
      await app.page.mouse.up()
    } else await app.swipe([190, 400], [190, 150])
    // Waits until the cover has left the document; a merely invisible one could still intercept
    // the tap below.
    await cover().waitFor({ state: 'detached' })
    expect(await app.screen.locator('.honours .cell').count()).toBe(3)
    await app.screen.locator('.honours').getByLabel('展开').click()
    expect(await app.screen.locator('.honours .cell').count()).toBe(4)
  })

test('the sales line goes through a privacy number; the property sheet dials it as it stands', async ({ app }) => {
  await openProject(app, house.complete)
  await app.tap('致电售楼处')
  // Strict equality: the sales line is asked for by project alone, without the `user_id` that a
  // call to an adviser carries.
  await lastQuery(app, 'secret-no/get').toEqual({ object_type: 'houses', object_id: String(house.complete) })

  await app.open(`/house/moredetail?id=${house.complete}`)
  await app.tap('4000000000转8001')
  // The extension is separated by a comma, which a phone dials as a pause: `4000000000转8001`
  // becomes `4000000000,8001`.
  await dialled(app).toEqual(['4000000000,8001'])
})
