/*
 * Checks a broker's client list and client page, mostly through the requests they send. The tests
 * use the screen to change a filter, call a client or delete one, then compare the last query, the
 * recorded phone calls or the visible rows. Held and failing requests create the slow and broken
 * cases, and they must be set up before the tap that triggers them. Exact query comparisons also
 * prove that a replaced filter is no longer sent.
 */
import { choose } from '../../support/choices'
import { answerWith } from '../../support/form'
import { expect, test } from '../../support/journey'
import { fill, lastQuery, submitButton } from '../../support/steps'
import { fromContacts, paste } from '../../support/typing'
import { card, openBook, openClient } from './steps'

const LIST = 'admin/client/list'

test('a counter and a status tab replace each other, and the keyword stays', async ({ app }) => {
  await app.open('/main/index', { as: 'agent' })
  await app.tap('未跟进')
  await app.screen.getByRole('button', { name: '未跟进', pressed: true }).waitFor()
  await lastQuery(app, LIST).toEqual({ is_revisit: '0', page: '1' })

  await app.screen.getByPlaceholder('请输入手机号或客户名').fill('女士')
  await app.tap('搜索')
  await lastQuery(app, LIST).toEqual({ is_revisit: '0', search: '女士', page: '1' })
  await app.tap('高意向')
  // The status tab drops is_revisit but keeps the keyword, and page starts at 1 again.
  await lastQuery(app, LIST).toEqual({ client_status: 'lk:gao', search: '女士', page: '1' })
  expect(await app.screen.getByRole('button', { pressed: true }).count()).toBe(0)

  await app.tap('本周新增')
  await lastQuery(app, LIST).toEqual({ created_at: expect.stringMatching(/^gt:/), search: '女士', page: '1' })
  await app.screen.getByRole('tab', { name: '全部', selected: true }).waitFor()
  // A second tap on an active counter switches it off, so created_at disappears from the query.
  await app.tap('本周新增')
  await lastQuery(app, LIST).toEqual({ search: '女士', page: '1' })

  await app.screen.getByPlaceholder('请输入手机号或客户名').fill('')
  await paste(app, fromContacts('+86 138-0000-0001'))
  await app.tap('搜索')
  // The pasted contact number loses its country code and dashes: +86 138-0000-0001 is searched as
  // 13800000001.
  await lastQuery(app, LIST).toEqual({ search: '13800000001', page: '1' })
  // The list was asked with six different queries above, while its counters were fetched twice in
  // total.
  expect(await app.requests('admin/client/stat')).toHaveLength(2)
})

test('the filter "new today" uses the current date if the app has been open overnight', async ({ app }) => {
  await openBook(app, { as: 'agent' })
  await app.tap('今日新增')
  await lastQuery(app, LIST).toMatchObject({ created_at: expect.stringMatching(/^gt:/) })
  const tomorrow = new Date(Date.now() + 86_400_000)
  // Moves the clock one day on without tapping the filter again, so the next search has to work
  // out the date anew instead of reusing the one from the tap.
  await app.ownPage.clock.setSystemTime(tomorrow)
  await app.screen.getByPlaceholder('请输入手机号或客户名').fill('女士')
  await app.tap('搜索')
  // getMonth counts from 0, hence the + 1. Nothing is padded, so 5 March ends in 3/5.
  const day = [tomorrow.getFullYear(), tomorrow.getMonth() + 1, tomorrow.getDate()].join('/')
  await lastQuery(app, LIST).toMatchObject({ created_at: `gt:${day}` })
})

test("a row's buttons use the first client of its collection, and an empty collection shows an error", async ({
  app,
}) => {
  await openBook(app, { as: 'agent' })
  await card(app, '周雨桐').getByText('复制信息').tap()
  await expect
    .poll(() => app.phoneCalls('clipboard', 'write'))
    .toEqual([[expect.stringMatching(/^客户姓名：周雨桐\n/)]])
  await app.sees(/复制(成功|失败)/)

  // An empty collection has no first client to open, so the tap must end in an error message and
  // stay on the list.
  await answerWith(app, 'admin/client/open', [], { times: 1 })
  await app.tap('周雨桐')
  await app.sees('请求出错，请联系管理员')

  await card(app, '周雨桐').getByLabel('电话咨询').tap()
  await expect.poll(() => app.phoneCalls('dialler', 'call')).toHaveLength(1)
  await lastQuery(app, 'secret-no/get').toEqual({ object_type: 'clients', object_id: '1' })
  await app.at('mainCrmList')
})

test('the list keeps its scroll position after a follow-up, also if clients were added above', async ({ app }) => {
  await app.open('/main/crm/list', { as: 'agent' })
  // Switch scroll anchoring off, because Safari does not support it.
  await app.screen
    .locator('.page-scroller')
    .evaluate((scroller: HTMLElement) => (scroller.style.overflowAnchor = 'none'))
  // 1e9 lies beyond the end, so the scroller stops at its bottom; doing this twice gives the list
  // the chance to load further pages before it moves back to 2500.
  for (const top of [1e9, 1e9, 2500]) {
    await app.settled()
    await app.scroll(top)
  }
  await app.settled()
  // A locator is looked up again at each use, so the last check reads whichever row is then the
  // thirteenth. Name and box together prove that it is the same client at the same place in the
  // viewport.
  const talked = app.screen.getByRole('article').nth(12)
  const [name, box] = [await talked.getAttribute('aria-label'), await talked.boundingBox()]
  await talked.getByRole('button', { name: '客户跟进' }).click()
  await fill(app, { 跟进内容: '约了周六' })
  await choose(app, '跟进方式')
  // Creates two clients through the API while the form is open, so the stored list changes behind
  // the page that must keep its place.
  for (const client_phone of ['13912345678', '13912345679'])
    await app.post(
      'admin/client/intention/create',
      { client_name: '欧阳明', client_phone, object_type: 'sales' },
      'agent',
    )
  await submitButton(app).click()
  await app.sees('提交成功')
  await app.at('mainCrmList')
  await app.settled()
  expect([await talked.getAttribute('aria-label'), await talked.boundingBox()]).toEqual([name, box])
})

test('if two clients are tapped on a slow connection, only the second one is called', async ({ app }) => {
  await openBook(app, { as: 'agent' })
  // Holds just the first request, so the second client's answer overtakes it.
  const release = await app.hold({ path: 'admin/client/open', times: 1 })
  await card(app, '周雨桐').getByLabel('电话咨询').tap()
  await expect.poll(() => app.requests('admin/client/open')).toHaveLength(1)
  await app.screen.getByRole('article').getByLabel('电话咨询').nth(1).tap()
  await expect.poll(() => app.phoneCalls('dialler', 'call')).toHaveLength(1)
  await release()
  // The late answer has arrived by now; without this wait the count below could be read before a
  // wrong second call was made.
  await app.settled()
  expect(await app.phoneCalls('dialler', 'call')).toHaveLength(1)
  // The array must have exactly one entry, and its id must not be that of the first client, which
  // is 1.
  expect(await app.requests('secret-no/get')).toMatchObject([
    { query: { object_id: expect.not.stringMatching(/^1$/) } },
  ])
})

test('a client has four lists, and deleting one merged client keeps the other', async ({ app }) => {
  await openClient(app, '周雨桐', { as: 'agent', small: true })
  await expect.poll(() => app.text(/^访问了/).count()).toBe(15)
  await app.scroll()
  // The first page holds 15 visits, and scrolling adds the remaining 3.
  await expect.poll(() => app.text(/^访问了/).count()).toBe(18)
  await app.tap('全部提醒')
  await expect.poll(() => app.text(/^[已未]提醒$/).allInnerTexts()).toEqual(['未提醒', '已提醒', '已提醒'])

  await app.tap('折叠客户')
  await app.tap('查看')
  await lastQuery(app, 'admin/client/get').toEqual({ openid: '101', id: '3' })
  await app.tap('删除')
  await app.answer('确定')
  await app.sees('删除成功')
  await app.misses('客户来源')
  await app.tap('返回')
  await app.screen.getByRole('tab', { name: '折叠客户', selected: true }).waitFor()
  // The anchors limit this to the button's exact text, so longer texts that contain the word do
  // not count.
  await app.misses(/^查看$/)
  await app.tap('返回')
  await card(app, '周雨桐').getByText('1个').waitFor()
})

test("somebody else's client cannot be deleted, and lists without their id are not asked", async ({ app }) => {
  // This record has no openid and belongs to another owner. Its follow-ups can still be asked by
  // client id, but there must be no tab for merged clients, no delete button and no request for
  // intentions.
  await answerWith(app, 'admin/client/get', { id: 5, client_name: '路人', owner_id: 14, object_type: 'users' })
  await app.open('/main/crm/detail?id=5', { as: 'agent' })
  await app.tap('跟进记录')
  expect(await app.text('折叠客户').count()).toBe(0)
  await lastQuery(app, 'admin/client/revisit/list').toEqual({ id: '5', p: '15', page: '1' })
  expect(await app.text(/删除|购房预算/).count()).toBe(0)
  expect(await app.requests('admin/client/intention/actions')).toEqual([])
  expect(await app.requests('admin/client/open')).toEqual([])
})

test('the client list works without its counters, can be retried, and shows a loading overlay', async ({ app }) => {
  await app.fault({ path: 'admin/client/stat', drop: true })
  await app.fault({ path: LIST, drop: true, times: 1 })
  await app.open('/main/crm/list?type=no_revisit', { as: 'agent' })
  await app.tap('刷新')
  await card(app, '杨女士').waitFor()
  // The type in the address becomes the is_revisit filter, which must survive the failed load and
  // the retry.
  await lastQuery(app, LIST).toEqual({ is_revisit: '0', page: '1' })
  expect(await app.screen.getByRole('button', { pressed: true }).innerText()).toBe('未跟进')

  // The request waits and then fails, which shows that the overlay also goes away when no answer
  // comes.
  const release = await app.hold({ path: 'admin/client/open', times: 1, drop: true })
  await app.tap('杨女士')
  await app.page.getByRole('progressbar').waitFor()
  await release()
  await app.page.getByRole('progressbar').waitFor({ state: 'detached' })
  await app.sees('服务器连接错误！')
  await app.at('mainCrmList')
})

test('a client, the demand and the history are each asked again after a failure; a failed delete changes nothing', async ({
  app,
}) => {
  for (const path of ['get', 'intention/actions', 'demand/get'])
    await app.fault({ path: `admin/client/${path}`, drop: true, times: 1 })
  await app.open('/main/crm/detail?id=1', { as: 'agent' })
  await app.tap('刷新')
  await app.sees('客户来源')
  const retries = app.screen.getByRole('button', { name: '刷新', exact: true })
  // The client itself is loaded by now, so the two remaining buttons belong to the demand and the
  // history.
  await expect.poll(() => retries.count()).toBe(2)
  // Clicks both buttons in one pass. Clicked one after the other, the first could vanish and shift
  // the position of the second.
  await retries.evaluateAll((buttons: HTMLElement[]) => buttons.forEach((each) => each.click()))
  await app.sees('购房预算')
  await app.sees(/^访问了/)

  // The HTTP status is 200 and the refusal is in the body's code, so the page has to look beyond
  // the status.
  await app.fault({ path: 'admin/client/delete', status: 200, code: 1, data: '不能删除' })
  await app.tap('删除')
  await app.answer('确定')
  await app.sees('不能删除')
  await app.sees('客户来源')
})
