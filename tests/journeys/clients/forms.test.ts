/*
 * Follows the forms that add, change and follow up a client, from the input through the posted
 * body to the page that shows the result. Tests start from the list or the client's page, because
 * they also check where a saved form returns to and whether the pages beneath it are refreshed.
 * The posted body is compared with what was typed, and the stored record is read from the portal
 * where the screen is not proof enough. Several tests delay or break a request to act while a form
 * is still loading.
 */
import { accounts } from '../../../portal/city/users'
import { clientCases } from '../../../portal/office/clients'
import type { ClientRecord } from '../../../src/api/records/client'
import type { App } from '../../support/app'
import { choose, tick } from '../../support/choices'
import { expect, test } from '../../support/journey'
import { chooseFiles, picture, slowDownReading } from '../../support/media'
import { field, posted } from '../../support/steps'
import { card, openBook, openClient } from './steps'

/**
 * Both permissions are switched off; they must restrict changes to an existing client but not the
 * adding of a new one.
 */
const LOCKED = { 'client.allow_update_client_phone': '0', 'client.allow_update_client_house': '0' }

/** Resolves to the client as stored in the portal. */
const stored = (app: App, as: string, id: unknown) =>
  app.read<ClientRecord & { object_title: string }>(`admin/client/get?id=${id}`, as)

test('a broker adds a client, though the site locks phone and home', async ({ app }) => {
  await openBook(app, { as: 'agent', settings: LOCKED })
  await app.tap('新增客户')
  // Six characters are typed one at a time, and the name posted below has five: the last one is
  // cut off.
  await field(app, '客户名称').pressSequentially('欧阳娜娜女士')
  expect(await app.screen.getByRole('tab').count()).toBe(0)
  await app.tap('提交表单')
  await app.sees('联系电话不能为空！')

  await field(app, '联系电话').fill('13912345678')
  await choose(app, '房源类型', '出租')
  await expect.poll(() => app.requests('admin/rent/list')).toHaveLength(1)
  // Choosing the type fetches a list of homes and one is filled in without a tap, so the
  // placeholder disappears. Submitting earlier could miss the object_id.
  await app.misses('请输入意向房源')
  const home = (await field(app, '意向房源').innerText()).trim()
  await app.tap('提交表单')
  expect(await posted(app, 'admin/client/intention/create')).toEqual({
    client_name: '欧阳娜娜女',
    client_phone: '13912345678',
    object_type: 'rents',
    object_id: expect.any(Number),
    rent_title: '',
    notice: '',
  })

  await card(app, '欧阳娜娜女').getByText('13912345678').tap()
  await app.at('mainCrmDetail')
  for (const text of [home, '手动录入', '待跟进']) await app.sees(text)
})

test('an adviser renames a client: the masked phone is not posted, and the locked project stays', async ({ app }) => {
  await openClient(app, '李女士', { as: 'adviser', settings: LOCKED })
  // Must be read before the removal below, which needs the house id; the title and id are also the
  // values that the form has to preserve.
  const before = await stored(app, 'adviser', clientCases.masked)
  // Remove the adviser from the client's project.
  await app.post('admin/adviser/remove', { user_id: accounts.adviser.id, house_id: before.object_id }, 'company')
  await app.tap('修改')
  await app.sees('修改客户')
  // A disabled cell needs a forced tap, which does not wait for the page's animation.
  await app.still()
  await field(app, '意向楼盘').getByText(before.object_title).tap({ force: true })
  await app.sees('客户意向房源不可更改')
  expect(await field(app, '联系电话').inputValue()).toBe('139****3002')
  expect(await field(app, '联系电话').isDisabled()).toBe(true)

  await field(app, '客户名称').fill('李老师')
  await app.tap('提交表单')
  // toEqual rejects additional keys, so this proves that client_phone is left out. Posting the
  // masked value would put asterisks in place of the number.
  expect(await posted(app, 'admin/client/update')).toEqual({
    id: clientCases.masked,
    client_name: '李老师',
    object_type: 'houses',
    object_id: before.object_id,
    house_title: '',
    notice: '',
  })
  await app.at('mainCrmDetail')
  await app.sees('李老师')
  await app.sees(before.object_title)
  await app.tap('返回')
  await card(app, '李老师').getByText('139****3002').waitFor()
})

for (const [name, id] of [
  ['周雨桐', clientCases.complete],
  ['陈先生', clientCases.ofShop],
] as const)
  test(`without locks the phone of ${name} can change, and the client keeps its home`, async ({ app }) => {
    await openClient(app, name, { as: 'agent' })
    // Remembers the home before the edit, to compare it with the stored record after the phone has
    // changed.
    const { object_type, object_id, object_title } = await stored(app, 'agent', id)
    await app.tap('修改')
    // Waits until the form shows the client's home, so that the phone is not typed into a form
    // that is still being filled.
    await field(app, '意向房源').getByText(object_title).waitFor()
    await field(app, '联系电话').fill('13700001234')
    await app.tap('提交表单')
    await app.at('mainCrmDetail')
    expect(await stored(app, 'agent', id)).toMatchObject({ client_phone: '13700001234', object_type, object_id })
  })

test("the demand is refetched whenever its tab opens, and a saved change is shown on the client's page", async ({
  app,
}) => {
  await openClient(app, '周雨桐', { as: 'agent' })
  await app.sees('3室、4室')
  await app.tap('修改')
  await app.at('mainCrmShow')
  // The first opening of the tab fails and falls back to the basic tab; the second must send a new
  // request rather than keep the failure.
  await app.fault({ path: 'admin/client/demand/get', times: 1, drop: true })
  await app.tap('需求信息')
  await app.sees('服务器连接错误！')
  await app.screen.getByRole('tab', { name: '基础信息', selected: true }).waitFor()

  await app.tap('需求信息')
  await app.sees('客户需求信息')
  expect(await field(app, '意向面积').inputValue()).toBe('110')
  await choose(app, '购房预算', '300-500万')
  // Ticking toggles: 3室 and 4室 were set, so 3室 goes off and 5室 comes on, leaving 4室、5室.
  await tick(app, '意向户型', '3室', '5室')
  await app.tap('更新需求')
  expect(await posted(app, 'admin/client/demand/update')).toMatchObject({ client_id: '1', area: '110' })
  await app.at('mainCrmDetail')
  await app.sees('300-500万')
  await app.sees('4室、5室')
})

test('input that is typed while the demand loads is only discarded after a question', async ({ app }) => {
  await openClient(app, '周雨桐', { as: 'agent' })
  await app.tap('修改')
  await app.at('mainCrmShow')
  // Keeps the demand loading while the name is typed, so its arrival would replace a form with
  // unsaved input. Cancelling the question must keep both the input and the tab.
  const release = await app.hold({ path: 'admin/client/demand/get' })
  await app.tap('需求信息')
  await field(app, '客户名称').fill('周女士')
  await release()
  await app.answer('取消')
  expect(await field(app, '客户名称').inputValue()).toBe('周女士')
  await app.screen.getByRole('tab', { name: '基础信息', selected: true }).waitFor()
})

test('a follow-up updates the client in the list, and the list keeps its search', async ({ app }) => {
  await openBook(app, { as: 'agent' })
  await app.screen.getByPlaceholder('请输入手机号或客户名').fill('杨女士')
  await app.tap('搜索')
  await app.misses('周雨桐')
  const waiting = app.screen.getByRole('button', { name: '未跟进' })
  // The button can be there before its number. Reading it too early would let the later comparison
  // succeed merely because the number had loaded.
  await expect.poll(() => waiting.innerText()).toMatch(/\d/)
  const before = await waiting.innerText()
  await app.tap('客户跟进')
  await choose(app, '跟进方式', '微信')
  await choose(app, '客户状态', '高意向')
  await choose(app, '跟进状态')
  await field(app, '跟进内容').fill('加了微信，周末有空')
  await app.tap('提交表单')
  expect(await posted(app, 'admin/client/revisit/create')).toMatchObject({
    client_id: String(clientCases.untouched),
    method: '2',
    client_status: 'gao',
  })

  await app.at('mainCrmList')
  await expect.poll(() => card(app, '杨女士').innerText()).toMatch(/最新跟进\s+\d{4}-/)
  // One result is left, so the search for this client was not reset by the return from the form.
  expect(await app.screen.getByRole('link').count()).toBe(1)
  await expect.poll(() => waiting.innerText()).not.toBe(before)
  await app.tap('杨女士')
  await app.tap('跟进记录')
  await app.sees('加了微信，周末有空')
})

test('the list keeps its scroll position after a follow-up, and shows a new client whatever the filter was', async ({
  app,
}) => {
  await openBook(app, { as: 'agent' })
  await app.settled()
  await app.scroll()
  await app.settled()
  await app.screen.getByRole('button', { name: '客户跟进' }).last().click()
  await app.at('mainCrmRevisitshow')
  // Addresses the list by its page name, because the follow-up form is the current page when the
  // position is read.
  const book = app.page.locator('[data-page=mainCrmList] .page-scroller')
  const place = () => book.evaluate((scroller) => scroller.scrollTop)
  const before = await place()
  // Guards the comparison below: a list that never scrolled would be at 0 both times and prove
  // nothing.
  expect(before).toBeGreaterThan(1000)
  await choose(app, '跟进方式', '微信')
  await field(app, '跟进内容').fill('周末再约')
  await app.tap('提交表单')
  await app.at('mainCrmList')
  await app.settled()
  expect(await place()).toBe(before)

  await app.scroll(0)
  // A new client does not have this status, so the list has to give up the filter to show it after
  // the save.
  await app.tap('高意向')
  await app.tap('新增客户')
  await field(app, '客户名称').fill('欧阳明')
  await field(app, '联系电话').fill('13912345678')
  await choose(app, '房源类型', '出租')
  await app.misses('请输入意向房源')
  await app.tap('提交表单')
  await app.at('mainCrmList')
  await card(app, '欧阳明').waitFor()
})

test("a new follow-up is shown on the client's page, also if the user has scrolled to older ones", async ({ app }) => {
  const talk = { client_id: clientCases.complete, method: '1', client_status: 'gao', status: '1' }
  // Fifteen follow-ups fill a whole page, so the view can be scrolled well away from the top,
  // where the new one has to appear.
  for (let number = 1; number <= 15; number++)
    await app.post('admin/client/revisit/create', { ...talk, content: `第${number}次跟进` }, 'agent')
  await openClient(app, '周雨桐', { as: 'agent' })
  await app.tap('跟进记录')
  await app.sees('第15次跟进')
  await app.scroll()
  await app.sees('第1次跟进')
  await app.tap('跟进客户')
  await choose(app, '跟进方式', '微信')
  await field(app, '跟进内容').fill('周末再约')
  await app.tap('提交表单')
  await app.at('mainCrmDetail')
  // Being in the document is not enough: the page must also have moved back so that the new entry
  // is in view.
  await expect(app.text('周末再约')).toBeInViewport()
})

test('the follow-up form asks for the terms of a deal, the documents for a mortgage, and a marriage certificate', async ({
  app,
}) => {
  await openClient(app, '周雨桐', { as: 'agent' })
  await app.sees('首套房，看重学区')
  await app.tap('跟进记录')
  await app.tap('跟进客户')
  await app.at('mainCrmRevisitshow')
  await app.sees('约好周六上午看房')
  await choose(app, '跟进方式', '微信')
  await field(app, '跟进内容').fill('今天签约')
  await choose(app, '客户状态', '成交')
  await field(app, '成交房号').fill('3-1202')
  await field(app, '成交面积').fill('120')
  await field(app, '成交总价').fill('300')
  await field(app, '成交总价').blur()
  // The total is in units of 10,000 yuan: 300 × 10,000 / 120 = 25,000 per square metre.
  await expect.poll(() => field(app, '成交单价').inputValue()).toBe('25000')
  expect(await app.text('身份证').count()).toBe(0)

  await choose(app, '付款方式', '按揭支付')
  await app.sees('户口本')
  // The mortgage brings up the documents, but the marriage certificate must wait until the marital
  // status is chosen.
  expect(await app.text('结婚证').count()).toBe(0)
  await choose(app, '婚姻状况', '已婚')
  // Slows the reading of files so that the form is submitted while pictures may still be in
  // progress; the count of 5 below shows that none was dropped.
  await slowDownReading(app, 1000)
  for (const name of ['身份证', '收入证明', '工作证明', '结婚证', '户口本']) {
    const group = app.screen.getByRole('group', { name })
    await chooseFiles(app, group.getByRole('button', { name: '相册/拍照' }), await picture(app))
  }
  await app.tap('提交表单')
  await app.at('mainCrmDetail')
  const talk = app.screen.getByRole('listitem').filter({ hasText: '今天签约' })
  for (const text of ['微信', '3-1202', '300万元', '按揭支付', '已婚']) await talk.getByText(text).waitFor()
  expect(await talk.getByRole('button', { name: '查看图片' }).count()).toBe(5)
  expect(await stored(app, 'agent', clientCases.complete)).toMatchObject({ client_status_title: '成交' })
})

test("a follow-up starts with the client's current status, and sets no reminder by default", async ({ app }) => {
  const talks = await app.read<{ client_id: number; client_status: string }[]>(
    'admin/client/revisit/list?p=100',
    'agent',
  )
  // Looks for a client with a closed deal instead of relying on a fixed id. If there is none, the
  // destructuring throws and the test stops here.
  const { client_id } = talks.find(({ client_status }) => client_status === 'chengjiao')!
  await app.open(`/main/crm/revisitshow?client_id=${client_id}`, { as: 'agent' })
  await expect.poll(() => field(app, '成交房号').inputValue()).toBe('3-1202')
  await choose(app, '跟进方式', '电话')
  await field(app, '跟进内容').fill('电话没接')
  await app.tap('提交表单')
  // Status and total price were not entered in this test, so they must come from the client's
  // earlier deal; date_next stays null without a reminder.
  expect(await posted(app, 'admin/client/revisit/create')).toMatchObject({
    client_status: 'chengjiao',
    status: '4',
    date_next: null,
    zj: 300,
  })
})

test('a saved change is shown if the user goes back before the form closes by itself', async ({ app }) => {
  await openClient(app, '周雨桐', { as: 'agent' })
  await app.tap('修改')
  await field(app, '客户名称').fill('周老师')
  await app.tap('提交表单')
  await app.sees('提交成功')
  // Goes back while the success message is showing. The form's own closing must not then take the
  // user one page further than the client.
  await app.page.evaluate(() => window.phone!.pressBack())
  await app.at('mainCrmDetail')
  await app.sees('周老师')
})

test("scrolling to the end of the follow-up form does not show the toast of a list's end", async ({ app }) => {
  await app.open(`/main/crm/revisitshow?client_id=${clientCases.complete}`, { as: 'agent', small: true })
  await app.sees('下次内容')
  // Waits for the earlier follow-ups, because the page grows with them and scrolling before that
  // would not reach its real end.
  await app.sees('约好周六上午看房')
  await app.scroll()
  // Two animation frames give the page time to react to the scroll and draw; checking at once
  // could pass before a toast had appeared.
  await app.page.evaluate(() => new Promise((drawn) => requestAnimationFrame(() => requestAnimationFrame(drawn))))
  expect(await app.text('没有更多数据了').count()).toBe(0)
})
