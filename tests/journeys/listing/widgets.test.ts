/*
 * Journeys through parts that belong to several kinds of page: project tiles, the adviser list,
 * the group-buy form, the comment box and the line chart. Where a test needs a particular state,
 * answerChanged alters fields of one portal answer before the page is opened. Requests recorded by
 * the portal then show what a tap did, or that it sent nothing.
 */
import { cases } from '../../../portal/city/cases'
import { answerChanged } from '../../support/form'
import { expect, test } from '../../support/journey'
import { button, lastRequest } from '../../support/steps'

test('tiles explain their figure and open their tool', async ({ app }) => {
  const { complete } = cases.house
  await answerChanged(app, `houses/get?id=${complete}`, {
    dj_type_title: '参考均价',
    bdsm: '以售楼处公示为准。',
    date_kp: null,
  })
  await app.open(`/house/detail?id=${complete}`)
  await app.tap('参考均价说明')
  await app.sees('以售楼处公示为准。')
  await app.tap('确定')
  await app.misses('价格说明')
  await button(app, '房贷计算').click()
  await app.at('housesCalculateCalculate')
})

test('the sharer is first in the list of advisers, and the selected adviser is called', async ({ app }) => {
  const id = cases.house.offices
  // The ids become 41, 42 and 43, while the phone number is the same for all. Only user_id in the
  // later request can therefore tell which adviser was called.
  const people = ['周敏', '许磊', '方圆'].map((nickname, index) => ({ id: 41 + index, nickname, phone: '13800000041' }))
  await answerChanged(app, `houses/get?id=${id}`, { advisers: people, config_middle_phone: 1 })
  // The action bar is shown, because the sharer fails to load.
  await app.fault({ path: 'user/get', status: 200, body: { status: 'success', data: null } })
  await app.open(`/house/detail?id=${id}&share_from=42`)
  await app.screen.locator('.action-bar').getByText('电话咨询').click()
  const advisers = app.screen.getByRole('dialog', { name: '联系置业顾问' }).getByRole('listitem')
  await advisers.first().waitFor()
  // Sharer 42 moves to the front and the other two keep their order. Each name has two characters,
  // so the slice drops the rest of the row's text.
  expect((await advisers.allInnerTexts()).map((text) => text.slice(0, 2))).toEqual(['许磊', '周敏', '方圆'])
  await advisers.last().getByLabel('电话咨询').click()
  expect((await lastRequest(app, 'secret-no/get')).query).toEqual({
    object_type: 'houses',
    object_id: String(id),
    user_id: '43',
  })
})

for (const [sheet, name, change] of [
  ['a form that orders', 'paid', {}],
  ['an enrolment whose terms are not accepted', 'fresh', { protocol_agree: 0 }],
] as const)
  test(`${sheet} is never posted directly`, async ({ app }) => {
    const settings = { 'control.post_form_type': '1' }
    const id = cases.groupbuy[name]
    await answerChanged(app, `houses/groupbuy/get?id=${id}`, change)
    await app.open(`/house/groupbuy/detail?id=${id}`, { as: 'member', settings })
    // The second round covers reopening the form after it was closed. Each round waits until the
    // form is detached, so the next one cannot find the old form.
    for (let taps = 0; taps < 2; taps++) {
      await app.screen.locator('.page-footer .phone-button').click()
      await app.screen.getByRole('form').waitFor()
      await app.tap('关闭')
      await app.screen.getByRole('form').waitFor({ state: 'detached' })
    }
    for (const path of ['order/create', 'houses/groupbuy/enroll/create']) expect(await app.requests(path)).toEqual([])
  })

test('a comment needs a login and ten characters', async ({ app }) => {
  const [article, box] = [`/news/detail?id=${cases.news.aboutRenting}`, () => app.screen.getByPlaceholder('发表评论')]
  await app.open(article)
  await box().press('Enter')
  await app.sees('评论需要登录，是否立即登录?')

  await app.open(article, { as: 'member' })
  // Nine characters are one short of the limit, and the ten below just reach it.
  await box().fill('一二三四五六七八九')
  await app.tap('发送')
  await app.sees('最少需要输入10个字')
  await box().fill('一二三四五六七八九十')
  await app.tap('发送')
  // Exactly one request also proves that the attempt with nine characters sent nothing.
  await expect.poll(() => app.requests('comment/create')).toHaveLength(1)
  expect(await box().inputValue()).toBe('')
})

test('a line chart shows a window of its categories, more of them in landscape, and hides a series', async ({
  app,
}) => {
  await app.open('/main/crm/stat', { as: 'agent' })
  await app.tap('最近一年')
  const chart = app.screen.locator('#canvasLineA')
  const months = /^\d{4}-\d\d$/
  await expect.poll(() => chart.getByText(months).count()).toBe(5)

  const line = chart.locator('path[stroke="#d22"][fill=none]')
  const drawn = await line.count()
  await app.still()
  // Text without any digit is a series name, not a month or a figure. The click is forced, which
  // skips Playwright's check that the element can receive it.
  await chart.getByText(/^\D+$/).first().click({ force: true })
  await expect.poll(() => line.count()).toBeLessThan(drawn)

  await app.screen.getByRole('switch').click()
  const landscape = app.screen.getByRole('dialog', { name: '横屏图表' })
  await expect.poll(() => landscape.getByText(months).count()).toBeGreaterThan(6)
  await landscape.getByRole('switch').click()
  await expect.poll(() => chart.getByText(months).count()).toBe(6)
})
