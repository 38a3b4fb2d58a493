/*
 * Follows group buys from the list to enrolment, as a member or as a visitor, with and without a
 * deposit. The helpers at the top find a card by its stored title and read records and enrolments
 * straight from the portal, so a test can compare the page with the stored state. Those reads use
 * the member account, whoever is using the page. A paid group buy passes through the checkout,
 * while a free one is joined by sending the form.
 */
import { cases } from '../../../portal/city/cases'
import type { App, OpenOptions } from '../../support/app'
import { expect, test } from '../../support/journey'
import { button, logInByCode, openPages, phoneAnswers, sendForm, submitButton } from '../../support/steps'

type Case = keyof typeof cases.groupbuy
type Fields = Record<string, unknown>

/** Reads data from the portal with the account "member". */
const stored = <Data = Fields>(app: App, path: string) => app.read<Data>(path, 'member')

/**
 * Titles and counts come from the stored record, so tests read it before they change anything and
 * use it as their baseline.
 */
const recordOf = (app: App, name: Case) =>
  stored<{ title: string; enroll_count: number; virtual_enrolls: number }>(
    app,
    `houses/groupbuy/get?id=${cases.groupbuy[name]}`,
  )

const enrolments = (app: App, name: Case) =>
  stored<Fields[]>(app, `admin/houses/groupbuy/enroll/list-self?house_groupbuy_id=${cases.groupbuy[name]}`)

/** Opens the list of group buys from the home page. Resolves to the card of one of them. */
async function cardOf(app: App, name: Case, options?: OpenOptions) {
  await app.open('/', options)
  await app.tap('团购')
  await app.at('housesGroupbuyList')
  // The result is a locator, which searches the page anew at each use. It still works after
  // leaving the list and coming back.
  return app.screen.getByRole('link', { name: (await recordOf(app, name)).title })
}

async function visit(app: App, name: Case, options?: OpenOptions) {
  await (await cardOf(app, name, options)).click()
  await app.at('housesGroupbuyDetail')
}

test('a member pays the deposit with points and the wallet, and is enrolled', async ({ app }) => {
  await visit(app, 'paid', { as: 'member' })
  await button(app, '立即参团').click()
  await app.sees('本次参团需要预付99元')
  // 100 points are worth one yuan here: 1500 points take 15 off the deposit of 99, which leaves 84
  // to pay.
  await app.screen.getByRole('spinbutton').fill('1500')
  await app.sees('积分抵扣15元')

  // Sent before the agreement is accepted, to see the refusal. The agreement is then read and
  // closed before the form is sent properly.
  await submitButton(app).click()
  await app.sees('请先同意团购协议')
  await app.screen.getByRole('link', { name: '团购协议' }).click()
  await app.sees('未成交的，订金全额退还。')
  await app.tap('返回')
  await app.at('housesGroupbuyDetail')
  await sendForm(app, {})

  await app.at('mainPayPay')
  await app.sees('84.00')
  expect(await app.requests('order/create')).toMatchObject([
    { body: { good_type: 'groupbuy', good_id: cases.groupbuy.paid, good_num: 1, user_point: 1500 } },
  ])
  // Creating the order does not enrol the member yet; the enrolment appears only after the
  // payment.
  expect(await enrolments(app, 'paid')).toEqual([])
  await app.screen.getByRole('radio', { name: '余额支付' }).click()
  await app.tap('立即支付')
  await app.sees('支付成功')
  await app.at('housesGroupbuyDetail')

  // Neither the agreement nor the checkout may stay among the open pages, or going back would lead
  // to them again.
  expect(await openPages(app)).toEqual(['indexIndex', 'housesGroupbuyList', 'housesGroupbuyDetail'])
  expect(await enrolments(app, 'paid')).toMatchObject([{ phone: '13800000001', status: 0 }])
  // 2000 points less 1500 leave 500, and 500 yuan less 84 leave 416. `Number` accepts these values
  // as texts or as numbers.
  expect(Number((await stored(app, 'user/profile')).point)).toBe(500)
  expect(Number((await stored(app, 'user/balance')).balance)).toBe(416)
})

test('a visitor can join a free group buy with an SMS code, and is then listed', async ({ app }) => {
  const { title, enroll_count, virtual_enrolls } = await recordOf(app, 'free')
  const card = await cardOf(app, 'free')
  // The card adds the virtual enrolments to the real ones, whereas the heading on the detail page
  // counts only the real ones.
  await card.getByText(`已报名${enroll_count + virtual_enrolls}人`).waitFor()
  await card.getByText(/^剩\d+天\d\d:\d\d:\d\d结束$/).waitFor()
  await card.click()
  await app.sees(`报名名单(${enroll_count})`)

  await button(app, '立即报名').click()
  await sendForm(app, { 姓名: '张三', 手机: '13700000001', 验证码: '123456' })
  await app.sees('提交成功')
  expect(await app.requests('houses/groupbuy/enroll/create')).toMatchObject([
    { body: { house_groupbuy_id: cases.groupbuy.free, title } },
  ])

  await app.tap('返回')
  await card.click()
  // The real count taken before joining must have grown by one, and the list hides the middle
  // digits of the phone number.
  await app.sees(`报名名单(${enroll_count + 1})`)
  await app.sees('137****0001')
})

test('a visitor has to log in to join a paid group buy, and returns to it', async ({ app }) => {
  await visit(app, 'paid')
  await button(app, '立即参团').click()
  await logInByCode(app, '13800000001')
  await app.at('housesGroupbuyDetail')
  // Logging in returns to the group buy but does not open the form, so the button is pressed
  // again.
  await button(app, '立即参团').click()
  await app.sees('当前剩余总积分2000')
})

test('a group buy that has ended does not open', async ({ app }) => {
  const card = await cardOf(app, 'ended')
  await card.getByText('已结束').click()
  await app.sees('活动已结束')
  // The click must leave the list on top: no detail page is opened behind the message.
  expect(await openPages(app)).toEqual(['indexIndex', 'housesGroupbuyList'])
})

test("joining a full group buy shows the portal's refusal", async ({ app }) => {
  await visit(app, 'full', { as: 'member' })
  await app.sees('当前团购报名人数已达上限')
  expect(await button(app, '立即报名').count()).toBe(0)
  await button(app, '立即参团').click()
  // The form can still be sent although the page says the group buy is full, so the refusal comes
  // with the answer to this request.
  await sendForm(app, {})
  await app.sees('提交失败，原因: 名额已满')
})

test('an agreement may start ticked; a share is logged', async ({ app }) => {
  await visit(app, 'fresh', { as: 'member' })
  await app.sees('报名名单(0)')
  await phoneAnswers(app, 'share', 'send', 'success')
  await app.tap('分享')
  await app.tap('微信好友')
  // Polls because the log request may follow the tap with a delay. Other share logs may be
  // present; one has to match exactly.
  await expect
    .poll(async () => (await app.requests('share/log/create')).map(({ body }) => body))
    .toContainEqual({ object_type: 'groupbuys', object_id: cases.groupbuy.fresh })

  await button(app, '立即参团').click()
  // Waits for a box that is ticked although the test has not touched it.
  await app.screen.getByRole('checkbox', { checked: true }).waitFor()
  await sendForm(app, {})
  await expect.poll(() => enrolments(app, 'fresh')).toHaveLength(1)
})

test("joining a shared group buy from the sharer's card credits the sharer", async ({ app }) => {
  await app.open(`/house/groupbuy/detail?id=${cases.groupbuy.free}&share_from=11&spm=a1`, { as: 'member' })
  await app.screen.getByRole('group', { name: '分享人' }).getByRole('button', { name: '立即参团' }).click()
  await sendForm(app, {})
  await app.sees('提交成功')
  const [enrolment] = await app.requests('houses/groupbuy/enroll/create')
  // Both values come from the address of the shared page. `share_from` is converted because it may
  // be posted as a text.
  expect([Number(enrolment?.body.share_from), enrolment?.body.spm]).toEqual([11, 'a1'])
})

// The first case has 13 enrolments for 12 places, so a count above the limit must close the group
// buy just like an equal one.
for (const [change, shows] of [
  [{ enroll_count: 13, num_ks: 12 }, '已满员'],
  [{ date_end: '2020-01-01 00:00:00' }, '当前团购已结束'],
] as const)
  test(`a group buy with ${JSON.stringify(change)} cannot be joined`, async ({ app }) => {
    const answer = await app.ask<object>(`houses/groupbuy/get?id=${cases.groupbuy.free}`)
    // Copies the portal's real answer and replaces only the changed fields, so the rest of the
    // page has normal data to show.
    await app.fault({ path: 'houses/groupbuy/get', body: { ...answer, data: { ...answer.data, ...change } } })
    await app.open(`/house/groupbuy/detail?id=${cases.groupbuy.free}`)
    await app.sees(shows)
    expect(await button(app, '立即报名').count()).toBe(0)
  })
