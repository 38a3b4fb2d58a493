/*
 * Covers joining house tours, taking free and paid packets, and signing up for activities shown on
 * several pages. The tests act on the page and then check the posted body or the portal's stored
 * list, so a success message alone is not enough. The last group replaces a page's data while a
 * form is open, to prove that the form belongs to an activity and not to a position in the list.
 */
import { cases } from '../../../portal/city/cases'
import { choose } from '../../support/choices'
import { answerWith } from '../../support/form'
import { expect, test } from '../../support/journey'
import { button, lastQuery, lookAwayForLong, posted, sendForm, submitButton } from '../../support/steps'

test('a member joins a tour for one of its projects, and is on its list at once', async ({ app }) => {
  await app.open('/', { as: 'member' })
  await app.tap('看房团')
  await app.screen.getByRole('link', { name: '周末滨江线看房团' }).click()
  await button(app, '立即报名').click()
  await choose(app, '楼盘', '观澜府')
  await sendForm(app, {})
  await app.sees('提交成功')
  expect(await posted(app, 'condo-tour/enroll/create')).toMatchObject({ condo_tour_id: cases.tour.running })

  // Looks for the project within the member's own row, since the same name may occur elsewhere on
  // the page.
  await app.screen.getByRole('listitem').filter({ hasText: '138****0001' }).getByText('观澜府').waitFor()
})

for (const [name, label] of [
  ['full', '名额已满'],
  ['ended', '活动已结束'],
] as const)
  test(`a tour that is ${name} cannot be joined`, async ({ app }) => {
    await app.open(`/house/group/detail?id=${cases.tour[name]}`)
    // The label has to appear before the buttons are counted, because `count()` does not wait for
    // the page to load.
    await button(app, label).waitFor()
    expect(await button(app, '立即报名').count()).toBe(0)
  })

test('a visitor takes a free packet; an answer without data is a success too', async ({ app }) => {
  // The faked answer reports success with `data: null`, so the page must not read fields of the
  // result before showing the success.
  await app.fault({ path: 'red-packet/enroll/create', body: { status: 'success', code: 200, data: null } })
  await app.open('/house/redpacket')
  await app.tap('澜江壹号购房红包')
  await button(app, '领取红包').click()
  await sendForm(app, { 姓名: '张三', 手机: '13700000001', 验证码: '123456' })
  await app.sees('提交成功')
  expect(await posted(app, 'red-packet/enroll/create')).toMatchObject({ red_packet_id: cases.redPacket.free })

  await app.tap('领券中心')
  // The voucher page must be limited to the packet's own project. Query values are texts, hence
  // `String`.
  await lastQuery(app, 'red-packet/list').toMatchObject({ house_id: String(cases.house.redPacket) })
})

test('a paid packet is bought at the checkout; its chat button lists the advisers', async ({ app }) => {
  await app.open(`/house/redpacket/detail?id=${cases.redPacket.paid}`, { as: 'member' })
  await button(app, '领取红包').click()
  await app.sees('本次领取红包需要支付9.9元')
  await sendForm(app, {})
  await app.at('mainPayPay')
  await app.screen.getByRole('radio', { name: '余额支付' }).click()
  await app.tap('立即支付')
  await app.at('housesRedpacketDetail')
  // Read from the portal after the checkout, so it proves that the payment of 9.9 yuan produced
  // exactly one voucher.
  const vouchers = await app.read(`admin/red-packet/enroll/list-self?red_packet_id=${cases.redPacket.paid}`, 'member')
  expect(vouchers).toHaveLength(1)

  await app.tap('在线微聊')
  await app.at('housesAdvisers')
})

// Each row gives the place for the test's name, the page to open, and the request that supplies
// that page's activities.
for (const [place, address, path] of [
  ['the discover page', '/aspect/list', 'activity/index'],
  ["a project's page", `/house/detail?id=${cases.house.complete}`, `houses/get?id=${cases.house.complete}`],
  ['a topic', `/com/topic/detail?id=${cases.topic.offers}`, `houses/activity?id=${cases.house.complete}`],
] as const)
  test(`an open form stays with its activity when a newer one appears above it on ${place}`, async ({ app }) => {
    await app.open(address, { as: 'member', settings: { 'aspect.activity_sort': '0' } })
    // Articles can be nested, and an outer one contains the text of its inner ones. Excluding
    // articles that hold another leaves the card itself.
    const card = (title: string) => app.screen.locator('article:not(:has(article))', { hasText: title }).first()
    await card('样板间开放日').getByRole('button').click()
    const dialog = app.screen.getByRole('dialog')
    await dialog.getByRole('form').waitFor()

    const newer = { id: 99, activity_type_title: 'house_activities', title: '新活动', house_id: 1 }
    const data = await app.read<object[] | { houses_activities: object[] }>(path)
    // The discover page gets a bare array, the other two an object with `houses_activities`. In
    // both shapes the new activity goes first and pushes the others down.
    const withNewer = Array.isArray(data)
      ? [newer, ...data]
      : { ...data, houses_activities: [newer, ...data.houses_activities] }
    // Drops the query, so `houses/get?id=1` would become `houses/get`.
    await answerWith(app, path.split('?')[0]!, withNewer)
    await lookAwayForLong(app)
    // It is enough that the new card is in the document, since the open dialog may cover it.
    await card('新活动').waitFor({ state: 'attached' })
    await submitButton(app, dialog).click()
    // A form tied to the first position would now post 99; it must still post 1, the activity it
    // was opened for.
    expect(await posted(app, 'houses/activity/enroll/create')).toMatchObject({ house_activity_id: 1 })
  })
