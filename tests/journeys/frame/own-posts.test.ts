/** Pages show the changes that the user or others have made since they were loaded. */
import type { Locator } from 'playwright-core'
import { PASSPHRASE } from '../../../portal/city/campaigns'
import { cases } from '../../../portal/city/cases'
import type { App } from '../../support/app'
import { choose } from '../../support/choices'
import { expect, test } from '../../support/journey'
import { button, cardWith, logInByCode, phoneAnswers, sendForm } from '../../support/steps'
import { operate } from '../publishing/steps'

const cards = (app: App) => app.screen.getByRole('article')

test('an entrustment that another broker has just accepted loses its button after a refused attempt', async ({
  app,
  otherPhone,
}) => {
  // Both phones load the list before either acts, so the second one still offers the button
  // although the entrustment is gone.
  await app.open('/main/entrust/sale', { as: 'agent' })
  await otherPhone.open('/main/entrust/sale', { as: 'agentWithoutQuota' })
  for (const [phone, message] of [
    [otherPhone, '接受委托成功'],
    [app, '该委托已接受'],
  ] as const) {
    await cardWith(phone, '梧桐里两房').getByRole('button', { name: '接受委托' }).click()
    await phone.answer('确定')
    await phone.sees(message)
  }
  // The refusal must also refresh the card, without the user reloading the page.
  await cardWith(app, '梧桐里两房').getByText('已接受').waitFor()
  expect(await cardWith(app, '梧桐里两房').getByRole('button').count()).toBe(0)
})

test('a room that another user has just ordered loses its order button after a refused attempt', async ({
  app,
  otherPhone,
}) => {
  const room = '/house/online/detail?id=1&room_id=111011'
  await app.open(room, { as: 'member' })
  await otherPhone.open(room, { as: 'agent' })
  // The order matters: the other phone orders first and locks the room, and this one is refused.
  for (const phone of [otherPhone, app]) await button(phone, '立即下单').click()
  await app.sees('此房已锁定')
  expect(await button(app, '立即下单').count()).toBe(0)
})

test('the selected plan is kept after a refused order', async ({ app }) => {
  await app.open('/main/recommend/list?id=1&object_type=rents', { as: 'agent' })
  // The second plan, because a page that fell back to a preselected first one would otherwise go
  // unnoticed.
  const plan = app.screen.getByRole('radio').nth(1)
  await plan.click()
  const asked = async () => (await app.requests('resource-fee-day/list')).length
  // The button is disabled until the rules for points have loaded.
  await app.settled()
  // Counted after the page has settled, so that requests of the first load are not taken for the
  // one that follows the refusal.
  const before = await asked()
  await app.fault({ path: 'order/create', times: 1, body: { status: 'error' } })
  await button(app, '立即设置').click()
  await app.sees('订单创建失败')
  // The selection is at risk when the plans are loaded anew, so checking it earlier would prove
  // nothing.
  await expect.poll(asked).toBeGreaterThan(before)
  await app.settled()
  expect(await plan.getAttribute('aria-checked')).toBe('true')
})

/** Simulates a return to the app, which refetches the visible page. */
const lookAgain = (app: App) => app.page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))

// The dialog is opened while the listing is still on the market, and confirmed after the page has
// learned that it is off. The confirmation must carry out what the user was asked, and not toggle
// the new state.
test('confirming to take a listing off the market does not put it back if another phone was faster', async ({
  app,
}) => {
  await app.open('/main/sale/list', { as: 'agent' })
  await button(app, '下架').first().click()
  const [home] = await app.read<{ id: number }[]>('admin/sale/list', 'agent')
  // Plays the other phone. The first home in the list must be the one whose button was tapped.
  await app.post('admin/sale/valid', { id: home!.id, type: 'valid', value: 0 }, 'agent')
  await lookAgain(app)
  await app.settled()
  await app.answer('确定')
  await app.sees('下架成功')
  // The first value comes from the other phone and the second from the confirmation. Had the page
  // toggled the refreshed state, the second would be 1.
  expect((await app.requests('admin/sale/valid')).map(({ body }) => String(body.value))).toEqual(['0', '0'])
})

test('a deleted listing is removed from the list when the user returns from its page', async ({ app }) => {
  await app.open('/sale/list', { as: 'member' })
  const [home] = await app.read<{ id: number; title: string }[]>('admin/sale/list', 'agent')
  const card = app.screen.getByRole('link', { name: home!.title })
  // The card must be on the page before the listing is deleted, otherwise its later absence would
  // mean nothing.
  await card.waitFor()
  await app.post('admin/sale/delete', { id: home!.id }, 'agent')
  await card.click()
  await app.sees('暂无相关数据')
  await app.tap('返回')
  await app.at('saleList')
  // The list was loaded before the deletion, so the card disappears only if the app corrects the
  // list it kept.
  await card.waitFor({ state: 'detached' })
})

test('removing favourites fills the page with rows of the next one', async ({ app }) => {
  await app.open('/main/apply/collect', { as: 'member' })
  await expect.poll(() => cards(app).count()).toBe(10)
  // Read once before anything is removed, as the reference for the rows expected after each step.
  const all = await app.read<{ title: string }[]>('admin/bookmark/list?type=news&p=100', 'member')
  for (let dropped = 1; dropped <= 3; dropped++) {
    // Pulls the first card 180 pixels to the left to reach its button.
    await app.swipe([300, 150], [120, 150])
    await cards(app).first().getByRole('button').click()
    await app.answer('确定')
    // After the first removal, the second to eleventh titles are expected, and after the third the
    // fourth to thirteenth. The member therefore needs at least 13 favourites, and no row may be
    // skipped or shown twice.
    const shown = all.slice(dropped, dropped + 10).map(({ title }) => title)
    const headings = async () => (await cards(app).getByRole('heading').allTextContents()).map((text) => text.trim())
    await expect.poll(headings).toEqual(shown)
  }
})

test('a sold home is marked as sold in the favourites and on its recommendation sheet', async ({ app }) => {
  await app.open(`/sale/detail?id=${cases.sale.soldAndOffShelf}`, { as: 'member' })
  await app.tap('收藏')
  await app.sees('已收藏')
  await app.open('/main/apply/collect', { as: 'member' })
  await app.tap('二手房')
  await app.sees('已成交')

  // Takes a home from the sheet itself, so that the sale below changes something the sheet
  // displays.
  const [first] = (await app.read<{ object: { title: string }[] }>(`subject-page/get?id=${cases.sheet.sixHomes}`))
    .object
  await app.open('/main/sale/list', { as: 'agent' })
  await operate(app, first!.title, '操作', '已售')
  await app.answer('确定')
  await app.sees('设置成功')
  await app.open(`/sale/subject?id=${cases.sheet.sixHomes}`)
  await cardWith(app, first!.title).getByText('已成交').waitFor()
})

test('a question asked from a community’s page shows on both of its pages', async ({ app }) => {
  const title = '这个小区晚上吵不吵？'
  await app.open(`/xiaoqu/detail?id=${cases.community.rising}`, { as: 'member' })
  const section = app.screen.locator('section', { hasText: '大家都在问' })
  await section.getByText('查看更多').click()
  await app.at('saleXiaoquAsk')
  await app.tap('我要提问')
  await app.at('housesAskAsk')
  await choose(app, '分类', '购房合同')
  await sendForm(app, { 标题: title })
  // Steps back from the list of questions to the community's page. Both were opened before the
  // question existed, so they must have been brought up to date.
  for (const page of ['saleXiaoquAsk', 'saleXiaoquDetail']) {
    await app.at(page)
    // Being attached is enough, because the question may lie outside the visible part of the page.
    await app.screen.getByText(title).waitFor({ state: 'attached' })
    await app.tap('返回')
  }
})

test('a question whose best answer is chosen is answered in one’s own list too', async ({ app }) => {
  await app.open('/main/ask/ask', { as: 'member' })
  const { title } = await app.read<{ title: string }>(`question/get?id=${cases.question.undecided}`)
  const own = cards(app).filter({ hasText: title })
  // Confirms the starting state, so that the change at the end is due to the chosen answer.
  await own.getByText('未解答').waitFor()
  await own.getByRole('button').click()
  await app.tap('设置最佳')
  await app.screen.getByRole('radio').first().click()
  await app.tap('设为最佳回答')
  await app.sees('设置成功')
  await app.tap('返回')
  await own.getByText('已解答').waitFor()
})

test('an answer that has not been reviewed yet is marked, at once and later', async ({ app }) => {
  await app.open(`/ask/answer?id=${cases.question.unanswered}`, { as: 'member' })
  await sendForm(app, { 答案: '提前一个月告知房东，一般都能商量。' })
  await app.sees('提交成功，审核通过后显示')
  // Opens the page anew, so the mark must come from the portal and not from what the page
  // remembers of the submission.
  await app.open(`/ask/detail?id=${cases.question.unanswered}`, { as: 'member' })
  await app.sees('待审核')
})

test("marking a message as read keeps the list's scroll position, also on a later page", async ({ app }) => {
  await app.open('/main/notice/notice', { as: 'agent' })
  await app.settled()
  // Loads further pages of the list, because a message on the first one would not show whether
  // later pages survive the update.
  for (let page = 0; page < 3; page++) {
    await app.scroll()
    await app.settled()
  }
  const last = cards(app)
    .filter({ has: app.page.getByLabel('未读') })
    .last()
  // Kept to find the message again, since the filter for unread ones no longer matches it
  // afterwards.
  const text = await last.textContent()
  await last.scrollIntoViewIfNeeded()
  // Rounds to whole pixels, so that fractions in the layout do not count as a jump.
  const top = (of: Locator) => of.boundingBox().then((box) => Math.round(box!.y))
  const before = await top(last)
  await last.click({ position: { x: 20, y: 20 } })
  await app.answer('确定')
  await app.sees('修改成功')
  const same = cards(app).filter({ hasText: text! }).last()
  // The position is compared only after the mark has gone and the list has settled, because a jump
  // would come with the new data.
  await expect.poll(() => same.getByLabel('未读').count()).toBe(0)
  await app.settled()
  expect(await top(same)).toBe(before)
})

test('an opened envelope counts in its totals', async ({ app }) => {
  const joiners = () => app.screen.locator('.totals').textContent()
  await app.open(`/com/envelope/detail?id=${cases.envelope.passphrase}`, { as: 'member' })
  await app.screen.getByPlaceholder('请输入红包口令').fill(PASSPHRASE)
  // Must be read before the envelope is opened, since the test only demands that the text changes.
  const before = await joiners()
  await app.tap('拆红包')
  await app.sees('恭喜你获得现金红包')
  await expect.poll(joiners).not.toBe(before)
})

test('the tab bar appears after a start offline when the settings can be loaded', async ({ app }) => {
  // Has no limit on the number of requests, so the settings keep failing until the fault is
  // replaced further down.
  await app.fault({ path: '/system_setting.json', status: 500 })
  await app.open('/main/index')
  const tabs = app.screen.getByRole('navigation', { name: '主导航' }).getByRole('button')
  await app.settled()
  // The missing tabs are the precondition. Without this check, the test would also pass if the
  // fault had no effect.
  expect(await tabs.count()).toBe(0)
  await app.fault({ path: '/system_setting.json' })
  // Going to the login and back gives the app an occasion to load the settings again.
  await app.tap('登录/注册')
  await app.at('mainLoginLogin')
  await app.page.goBack()
  await app.at('mainIndex')
  await tabs.first().waitFor()
})

test('an automatic login that fails offline keeps the user, and opens the requested page when it succeeds', async ({
  app,
}) => {
  await app.fault({ path: 'user/profile', drop: true })
  await app.open('/main/index', { as: 'member', early: true })
  // Although the profile could not be loaded, the page must not treat the member as logged out.
  await app.misses('登录/注册')
  await app.tap('用户数据同步中...')
  await app.at('mainLoginLogin')
  // Zero times lifts the fault. The `online` event then tells the app to try again, without any
  // action by the user.
  await app.fault({ path: 'user/profile', times: 0 })
  await app.page.evaluate(() => dispatchEvent(new Event('online')))
  // The tap above led to the login. Once the profile has arrived, the page that was asked for must
  // open by itself.
  await app.at('mainUserinfoUserinfo')
})

test('the title shows no loading text after a record has failed to load', async ({ app }) => {
  await app.fault({ path: 'sale/get', times: 1, status: 500 })
  await app.open(`/sale/detail?id=${cases.sale.complete}`)
  // The reload button shows that the failure has been dealt with, so the loading text has no more
  // reason to be there.
  await button(app, '刷新').waitFor()
  expect(await app.text('数据请求中...').count()).toBe(0)
})

test('a cover that was pushed away stays away after the login', async ({ app }) => {
  await app.open(`/house/detail?id=${cases.house.flagship}`)
  const cover = app.screen.getByLabel('品牌封面')
  await cover.waitFor()
  // Pushes the cover up by 250 pixels.
  await app.swipe([190, 400], [190, 150])
  await cover.waitFor({ state: 'detached' })
  // A visitor who is not logged in is sent to the login by this tap, so the page is left and shown
  // again, which could bring the cover back.
  await app.tap('收藏')
  await logInByCode(app, '13800000001')
  await app.at('housesDetail')
  await app.settled()
  expect(await cover.count()).toBe(0)
})

test('a page for a paid role opens as soon as the profile contains the role', async ({ app }) => {
  await app.open('/main/crm/actions', { as: 'uncertifiedAgent', settings: { 'control.normal_agent_client_sw': '0' } })
  await app.tap('立即升级')
  await app.tap('生成升级订单')
  await app.at('mainPayPay')
  // The answer of the payment plugin must be in place before the order is paid.
  await phoneAnswers(app, 'payment', 'request', 'success')
  await app.screen.getByRole('radio', { name: '微信支付' }).click()
  // Holds the profile back to create the moment in which the payment has succeeded but the role is
  // not yet known.
  const release = await app.hold({ path: 'user/profile' })
  await app.tap('立即支付')
  await app.sees('支付成功')
  await app.at('mainCrmActions')
  // The page is already open but still locked, as the profile held above has not arrived.
  await app.sees('请先升级')
  await release()
  // The lock must go as soon as the profile is there, with no tap or reload in between.
  await app.misses('请先升级')
})
