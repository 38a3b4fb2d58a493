/** Bad connections: parts of a page that fail to load, and typed texts that must not get lost. */
import { cases } from '../../../portal/city/cases'
import { accounts, type AccountName } from '../../../portal/city/users'
import { clientCases } from '../../../portal/office/clients'
import type { App } from '../../support/app'
import { choose } from '../../support/choices'
import { expect, test } from '../../support/journey'
import { button, cardWith, field, fill, setInBackground } from '../../support/steps'

const pressBack = (app: App) => app.page.evaluate(() => window.phone.pressBack())

/** Pages on which one request fails: its path, and a text that is shown after a retry. */
const parts: [address: string, path: string, shows: string, as?: AccountName][] = [
  ['/plugin/apply', 'admin/plugin/menus', '红包雨', 'member'],
  ['/house/material/category?key=1', 'house-material/list', '政策最新发布时间'],
  ['/house/land/detail?id=1', 'vendue/list', '土地面积'],
  [`/house/distribution/detail?id=${cases.distribution.open}`, 'distribution/list', '元/套', 'agent'],
  [`/com/vote/list?id=${cases.vote.onceEach}`, 'vote/object/list', '票'],
  ['/main/wallet', 'user/balance', '500.00', 'member'],
  ['/main/pay?order_no=LJ20260001', '/system_setting.json', '微信支付', 'agent'],
  ['/sale/map/map', 'map/list', '个房源'],
  [`/main/crm/detail?id=${clientCases.complete}`, 'admin/client/demand/get', '购房预算', 'agent'],
  [`/main/crm/revisitshow?client_id=${clientCases.complete}`, 'admin/client/revisit/list', '已带看', 'agent'],
  ['/main/crm/actions', '/system_setting.json', '浏览轨迹', 'uncertifiedAgent'],
  ['/im/detail?account=user_14', '/chat/history', '周末想看房', 'member'],
]

for (const [address, path, shows, as] of parts)
  test(`${address} offers a retry after a failed request: ${path}`, async ({ app }) => {
    // No count is given, so the fault stays until it is replaced below with a count of 0. A
    // repeated request cannot get past it before the button is clicked.
    await app.fault({ path, status: 500 })
    await app.open(address, { as })
    await app.unroll()
    // The button is either named exactly "刷新" or contains "请点击加载", depending on the part that
    // failed.
    const retry = app.screen.getByRole('button', { name: /^刷新$|请点击加载/ })
    await retry.waitFor()
    await app.fault({ path, times: 0 })
    await retry.click()
    await app.sees(shows)
  })

for (const [address, path, caption] of [
  [`/com/envelope/detail?id=${cases.envelope.both}`, 'plugin/envelope/get', '参与人数'],
  ['/house/online/live?id=1', 'client/intention/view', /人围观/],
] as const)
  test(`${address} hides a count that failed to load`, async ({ app }) => {
    // The first visit, without a fault, proves that the caption is normally shown. Without it, a
    // changed caption would also give a count of 0 and the test would pass for the wrong reason.
    await app.open(address)
    await app.sees(caption)
    await app.fault({ path, status: 500 })
    await app.open(address)
    await app.settled()
    expect(await app.text(caption).count()).toBe(0)
  })

test('a message that could not be sent is there at the return, and can be sent again', async ({ app }) => {
  await app.open('/im/list', { as: 'member' })
  await app.tap('陈静')
  // The fault applies once, so the second sending below goes through.
  await app.fault({ path: '/chat/send', drop: true, times: 1 })
  await app.screen.getByPlaceholder('请输入...').fill('今天能看房吗')
  await app.tap('发送')
  await app.sees('消息发送失败')
  await pressBack(app)
  await app.at('imList')
  await app.tap('陈静')
  // A locator searches again at each use, so it follows the message when the chat is drawn anew.
  const message = app.screen.getByRole('log').getByRole('article').filter({ hasText: '今天能看房吗' })
  await message.getByRole('button', { name: '未发送' }).click()
  await app.answer('确定')
  await message.getByRole('button', { name: '未发送' }).waitFor({ state: 'detached' })
  // Sending again must reuse the failed message. A copy beside it would make the count 2.
  expect(await message.count()).toBe(1)
})

test('a chat message in flight is shown when the chat is opened again, and so is its failure', async ({ app }) => {
  await app.open('/im/list', { as: 'member' })
  await app.tap('陈静')
  // The request stays open until release is called and then breaks, so the failure happens after
  // the chat was left and opened again.
  const release = await app.hold({ path: '/chat/send', drop: true, times: 1 })
  await app.screen.getByPlaceholder('请输入...').fill('今天能看房吗')
  await app.tap('发送')
  await pressBack(app)
  await app.at('imList')
  await app.tap('陈静')
  const message = app.screen.getByRole('log').getByRole('article').filter({ hasText: '今天能看房吗' })
  // The message has to be visible before the release, while its request is still open.
  await message.waitFor()
  await release()
  await message.getByRole('button', { name: '未发送' }).waitFor()
})

test('going back asks before leaving a form with typed text, but not an untouched one', async ({ app }) => {
  await app.open('/main/crm/list', { as: 'agent' })
  // The first pass leaves the form untouched and must get back to the list without a question. The
  // second changes only a choice, which has to count as input just like typed text.
  for (const isChosen of [false, true]) {
    await app.tap('新增客户')
    await field(app, '客户名称').waitFor()
    if (isChosen) await choose(app, '房源类型', '出租')
    await app.still()
    await pressBack(app)
    if (isChosen) await app.answer('确定')
    await app.at('mainCrmList')
  }
  await app.tap('新增客户')
  await fill(app, { 客户名称: '欧阳明' })
  await pressBack(app)
  await app.sees('填写的内容还没有提交，确定离开吗？')
  await app.answer('取消')
  expect(await field(app, '客户名称').inputValue()).toBe('欧阳明')
  // This time the page's own button is used, so both ways out of the form have to ask.
  await button(app, '返回').click()
  await app.answer('确定')
  await app.at('mainCrmList')
})

test('a card that failed to refetch after an action is updated when the phone is online again', async ({ app }) => {
  await app.open('/main/client/updateClient', { as: 'resident' })
  const confirm = cardWith(app, '王建华').getByRole('button', { name: '确认' })
  await confirm.click()
  await app.sees('通过报备申请')
  // The fault is set after the list has loaded and the dialog is open, so it hits the refetch that
  // follows the action and not the first load.
  const path = 'admin/distribution/client/list'
  await app.fault({ path, status: 502 })
  await app.tap('通过报备申请')
  await app.sees('报备成功')
  // The failed refetch must be finished before the fault is lifted. Otherwise a late repeat could
  // update the card without the "online" event.
  await app.settled()
  await app.fault({ path, times: 0 })
  await app.page.evaluate(() => dispatchEvent(new Event('online')))
  await confirm.waitFor({ state: 'detached' })
})

for (const moment of ['in the background', 'just after the return'])
  test(`a page whose request breaks ${moment} loads when the user is back`, async ({ app }) => {
    const path = 'sale/get'
    // The request is held open and breaks only when breakRequest is called, which puts the failure
    // at a chosen moment.
    const breakRequest = await app.hold({ path, drop: true, times: 1 })
    await app.open('/sale/detail?id=1')
    await expect.poll(() => app.requests(path)).toHaveLength(1)
    await setInBackground(app, true)
    // In this case the page is in front again when the request breaks. In the other it is still in
    // the background.
    if (moment === 'just after the return') await setInBackground(app, false)
    await breakRequest()
    await app.settled()
    await setInBackground(app, false)
    await app.sees('房屋售价')
    // One request broke and one replaced it. A third would mean that the return caused a needless
    // load.
    expect(await app.requests(path)).toHaveLength(2)
  })

/** Pages with parts that have no retry button: a text of such a part, and the event that refetches it. */
const wholes: [address: string, shows: string, sign: 'online' | '刷新', as?: AccountName][] = [
  [`/sale/detail?id=2&share_from=${accounts.agent.id}`, '林晓', 'online'],
  [`/news/detail?id=14&share_from=${accounts.agent.id}`, '林晓', '刷新'],
  ['/main/template/list', '核心卖点(3/3)', '刷新', 'agent'],
  ['/main/index', '25', 'online', 'agent'],
  ['/main/crm/revisitshow?client_id=1', '周雨桐：跟进', 'online', 'agent'],
]

for (const [address, shows, sign, as] of wholes)
  test(`${address}, opened offline, shows ${shows} after ${sign}`, async ({ app }) => {
    // All paths fail except the three listed, so the requests for those still get their answers.
    await app.fault({ path: '*', drop: true, except: ['user/profile', 'app-user', 'menu/gen'] })
    await app.open(address, { as })
    // Everything must have failed for good before the connection is restored, so that the text can
    // only come from the event or the tap below.
    await app.settled()
    await app.fault({ path: '*', times: 0 })
    if (sign === 'online') await app.page.evaluate(() => dispatchEvent(new Event('online')))
    else await app.tap(sign)
    await app.sees(shows)
  })

test('failed pictures load again: at once when the phone is online, on a covered page after "back"', async ({
  app,
}) => {
  await app.open('/')
  await app.page.route('**/pictures/**', (route) => route.abort())
  await app.tap('二手房')
  // The locator is tied to the list page, which stays in the document while the detail page covers
  // it.
  const failures = app.page.locator('[data-page=saleList]').getByText('图片加载失败')
  await failures.first().waitFor()
  await app.screen.getByRole('article').first().click()
  await app.at('saleDetail')
  await app.sees('图片加载失败')

  // The block is lifted before the event, since pictures requested earlier would only fail again.
  await app.page.unroute('**/pictures/**')
  await app.page.evaluate(() => dispatchEvent(new Event('online')))
  await app.misses('图片加载失败')
  // The visible page has its pictures back while the covered one still shows failures, so the
  // event alone did not reload them. Going back does.
  expect(await failures.count()).toBeGreaterThan(0)
  await pressBack(app)
  await expect(failures).toHaveCount(0)
})
