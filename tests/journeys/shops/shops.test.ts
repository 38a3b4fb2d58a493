/*
 * Drives the shop pages of brokers, agencies and advisers as a user would, and checks both what
 * the screen shows and which requests the app sends. The ids come from `cases`, and figures or
 * tags that belong to the data are read from the portal first, so expectations are relative to
 * them. Faults and held answers are set up before the step that sends the request they concern.
 * Counts of zero are taken only after a sign that loading is over, because a bare `count()` does
 * not wait.
 */
import { cases } from '../../../portal/city/cases'
import type { App } from '../../support/app'
import { closeChoice, turnWheel } from '../../support/choices'
import { expect, test } from '../../support/journey'
import { button, fill, lastQuery, posted, shownGiven, shownQuery } from '../../support/steps'

const { shop } = cases
/**
 * Starts with a slash for `open`; the poster test cuts it off, because the path in a `qrcode`
 * request has none.
 */
const BROKER = `/shop/broker/detail?id=${shop.broker}`

const listings = (app: App) => app.screen.locator('.listing-tabs').getByRole('link')
const figure = (app: App, title: string) => app.screen.getByRole('listitem').filter({ hasText: title })

/**
 * Closes the poster again and waits until it is gone, so the next steps do not meet a page that is
 * still covered.
 */
async function seesPoster(app: App) {
  await app.sees('保存到相册')
  await app.tap('关闭')
  await app.misses('保存到相册')
}

test('the broker stays the contact from their shop to its listings, and on to the whole list', async ({ app }) => {
  await app.open(BROKER)
  // The ids in `cases` are numbers but a query holds text, hence `String`. The same pair is
  // expected on a listing opened from the shop and on one opened from the whole list.
  const asBroker = { user_id: String(shop.broker), share_from: String(shop.broker) }
  await listings(app).first().click()
  await app.screen.getByRole('group', { name: '分享人' }).getByText('陈静').waitFor()
  expect(shownQuery(app)).toMatchObject(asBroker)
  await app.tap('返回')

  await app.tap('查看更多房源')
  await app.at('saleList')
  await app.screen.getByRole('article').getByRole('link').first().click()
  await app.at('saleDetail')
  expect(shownQuery(app)).toMatchObject(asBroker)
})

test('to browse a shop does not make its broker the contact elsewhere', async ({ app }) => {
  await app.open(BROKER)
  await listings(app).first().click()
  await app.screen.getByRole('group', { name: '分享人' }).waitFor()
  await app.screen.getByRole('article').getByRole('link').last().click()
  // The first listing still has `share_from` in its query, so this poll also waits until the next
  // page has replaced it. Only then does the zero count at the end concern the right page.
  await expect.poll(() => shownQuery(app)).not.toHaveProperty('share_from')
  await app.settled()
  await app.sees('举报房源')
  expect(await app.screen.getByRole('group', { name: '分享人' }).count()).toBe(0)
})

test('a tab is loaded once, and one that fails takes nothing from the other', async ({ app }) => {
  await app.open(BROKER)
  await expect.poll(() => listings(app).count()).toBe(3)
  // Fails just the first request for rentals, so the second visit to that tab can succeed. The
  // fault is set after the sales have loaded, to show that they survive a failure next to them.
  await app.fault({ path: 'rent/list', times: 1, status: 500 })
  const tab = (name: string) => app.screen.getByRole('tab', { name }).click()
  await tab('在租房源')
  await app.sees('房源请求失败')
  await app.sees('加载出错了，请重新加载...')
  await tab('在售房源')
  expect(await listings(app).count()).toBe(3)

  await tab('在租房源')
  await listings(app).first().waitFor()
  await tab('在售房源')
  await listings(app).first().waitFor()
  // The sales tab was shown three times: at the start, after the failure and at the end. A list
  // with exactly one request proves that the later two came from what was already loaded.
  expect((await app.requests('sale/list')).map(({ query }) => query)).toEqual([
    { user_id: String(shop.broker), p: '3' },
  ])
})

test('posts and reviews that failed to load are not shown as empty, and one tap retries both', async ({ app }) => {
  // Each path fails once, so both sections fail on opening and a retry of either would succeed.
  for (const path of ['agent/trend/list', 'comment/list']) await app.fault({ path, times: 1, status: 500 })
  await app.open(BROKER)
  await app.unroll()
  const retry = app.screen.getByRole('button', { name: '刷新' })
  await expect.poll(() => retry.count()).toBe(2)
  // Both retry buttons are visible by now, so the requests have ended and an "empty" text would
  // already be there.
  for (const text of ['暂无动态', '暂无评论']) expect(await app.text(text).count()).toBe(0)
  // Only one of the two buttons is tapped, yet the count must fall from 2 to 0.
  await retry.first().click()
  await expect.poll(() => retry.count()).toBe(0)
})

test('a like counts at once, and is taken back when it is refused', async ({ app }) => {
  await app.open(`/shop/company/detail?id=${shop.agency}`, { as: 'member' })
  const { likes, clicks } = await app.read<{ likes: number; clicks: number }>(`user/agency/get?id=${shop.agency}`)
  await app.sees(`+${clicks - 5}`)
  // The answers stay pending until `release` is called. While they do, a higher count can only
  // come from the app itself, and the fall back to the old one only from the refusal.
  const release = await app.hold({ path: 'like/create', times: 2, status: 500 })
  await app.tap('点赞')
  await figure(app, `${likes + 1}次`).waitFor()
  await release()
  await figure(app, `${likes}次`).waitFor()

  await app.tap('点赞')
  await app.sees('亲，感谢您的参与')
  await figure(app, `${likes + 1}次`).waitFor()
  // The two refused requests and the accepted one make three, the number passed here.
  expect(await posted(app, 'like/create', 3)).toEqual({ type: 'users', id: shop.agency })
})

test('a failed page of posts is retried, and only one page loads at a time', async ({ app }) => {
  await app.open(BROKER)
  const path = 'agent/trend/list'
  const posts = app.screen.locator('section', { hasText: 'TA的发布' })
  const more = posts.getByRole('button', { name: '查看更多', exact: true })
  // Matches the button only while it is not busy, so a click on `idle` waits for the running load
  // to end. A click on `more` goes through during the load, which the double click below needs.
  const idle = more.and(posts.locator('[aria-busy=false]'))
  await more.waitFor()
  const release = await app.hold({ path, times: 1, status: 500 })
  await more.click()
  await more.click()
  await release()
  await idle.click()
  await expect.poll(() => posts.locator('article').count()).toBe(6)
  await idle.click()
  await more.waitFor({ state: 'detached' })
  // Page 1 comes from opening, the first 2 is the held one that fails, the second 2 is the retry,
  // and 3 is the last page. Had the second click during the load sent a request, there would be a
  // further 2.
  expect((await app.requests(path)).map(({ query }) => query.page)).toEqual(['1', '2', '2', '3'])
})

test('"查看更多" ends with the last page of posts, whatever their total, and a review refetches all pages', async ({
  app,
}) => {
  const path = 'agent/trend/list'
  const last = await app.ask<object[]>(`${path}?user_id=${shop.broker}&p=3&page=3`)
  // Raises the total to 99 and keeps the other paging data. At three posts a page, 99 would
  // promise 33 pages, so a button that relied on the total would remain after page 3.
  const grown = { ...last, meta: { ...last.meta, total: 99 } }
  await app.fault({ path, query: { page: 3 }, status: 200, body: grown })
  await app.open(BROKER, { as: 'member' })
  const posts = app.screen.locator('section', { hasText: 'TA的发布' })
  const more = posts.getByRole('button', { name: '查看更多', exact: true })
  await more.click()
  await expect(posts.locator('article')).toHaveCount(6)
  await more.click()
  await more.waitFor({ state: 'detached' })
  const count = await posts.locator('article').count()

  await app.tap('我要点评')
  await fill(app, { 点评: '带看很准时，房子的缺点也说得清楚。' })
  await app.tap('提交点评')
  await app.at('shopBrokerDetail')
  // The app requests these pages at the same time, so they may arrive in any order.
  const pages = async () => (await app.requests(path)).map(({ query }) => query.page).slice(4)
  // `pages` skips the four requests made before the review, so each page must be refetched exactly
  // once. The poll goes on until all three have arrived, and sorting removes their order.
  await expect.poll(async () => (await pages()).sort()).toEqual(['1', '2', '3'])
  await app.settled()
  expect(await posts.locator('article').count()).toBe(count)
})

test('a member reviews an adviser and finds the review in the list', async ({ app }) => {
  await app.open(`/shop/adviser/detail?id=${shop.adviser}`, { as: 'member' })
  await app.tap('我要点评')
  await app.sees('户型分析')
  await fill(app, { 点评: '讲解很细致，户型的优缺点都说到了。' })
  await app.tap('提交点评')
  expect(await posted(app, 'comment/create')).toMatchObject({ object_type: 'users', object_id: String(shop.adviser) })
  await app.at('shopAdviserDetail')
  await app.sees('户型的优缺点都说到了')

  // The label continues after the bracket, so only its beginning is matched.
  await button(app, /^全部\(/).click()
  await app.at('shopCommentList')
  await app.sees('苏婉点评')
  await app.sees('户型分析')
  await app.sees('户型的优缺点都说到了')
})

test('the review list of a shop without reviews shows a score of 0.0', async ({ app }) => {
  await app.open(`/shop/comment/list?id=${shop.newBroker}`)
  await app.sees('综合评价：0.0分')
})

test('a link cannot put another form on the review page', async ({ app }) => {
  await app.open(`/shop/comment/form?id=${shop.broker}&formName=member_phone`, { as: 'member' })
  // This text belongs to the review form, so seeing it shows that the `formName` in the link was
  // not followed.
  await app.sees('房源真实')
})

test('a pull-down drops the tag of the reviews, and its mark', async ({ app }) => {
  const { tag } = await app.read<{ tag: { key: string; title: string }[] }>(`user/agent/comment?id=${shop.broker}`)
  await app.open(`/shop/comment/list?id=${shop.broker}&key=${tag[1]!.key}`)
  await app.screen.getByRole('tab', { name: tag[1]!.title, selected: true }).waitFor()
  await lastQuery(app, 'comment/list').toMatchObject({ tag: `lk:${tag[1]!.key}` })
  await app.pullDown()
  await app.screen.getByRole('tab', { name: '全部', selected: true }).waitFor()
  // `toEqual` rather than `toMatchObject`, because a `tag` left in the query must fail the test.
  await lastQuery(app, 'comment/list').toEqual({ object_id: String(shop.broker), object_type: 'users', page: '1' })
})

test('a shop can make posters of a selected listing or project, and without listings one of itself', async ({
  app,
}) => {
  await app.open(BROKER)
  await app.sees('海报')
  await app.settled()
  // The button is hidden while scrolling down.
  await app.scroll(500)
  await app.misses('海报')
  // Going from 500 back to 300 is a scroll upwards, which brings the button back.
  await app.scroll(300)
  await app.tap('海报')
  await app.tap('出租房源')
  await app.sees('房源选择')
  await closeChoice(app)
  await seesPoster(app)
  await lastQuery(app, 'qrcode').toEqual({ path: BROKER.slice(1) })

  // This broker has no listings, so the poster appears without a choice to make in between.
  await app.open(`/shop/broker/detail?id=${shop.newBroker}`)
  await app.tap('海报')
  await app.tap('二手房源')
  await seesPoster(app)

  await app.open(`/shop/adviser/detail?id=${shop.adviser}`)
  await app.tap('生成海报')
  await turnWheel(app, 0, '春风里')
  await closeChoice(app)
  await seesPoster(app)
})

test('the button "入驻" opens the application for a member, and refuses users who have a shop already', async ({
  app,
}) => {
  const address = `/shop/broker/detail?id=${shop.ordinaryBroker}`
  await app.open(address, { as: 'adviser' })
  await app.tap('入驻')
  await app.sees('您已是置业顾问，不符合入驻要求')

  await app.open(address, { as: 'member' })
  await app.tap('入驻')
  await app.at('mainUpdateList')
  expect(shownQuery(app)).toEqual({ type: 'agent' })
})

test('without chat the bar offers to entrust a home to the broker', async ({ app }) => {
  await app.open(BROKER, { as: 'member', settings: { 'control.im_switch': '0' } })
  await app.screen.getByRole('navigation').getByRole('button', { name: '委托出售' }).click()
  await app.at('mainEntrustShow')
  expect(shownQuery(app)).toEqual({ formName: 'saleentrust' })
  // The broker's id is not in the query checked above, but is handed over separately as a value
  // for the form, and there it stays a number.
  expect(await shownGiven(app)).toEqual({ title: '委托出售', values: { be_entrust_id: shop.broker } })
})

test("an agency's list of brokers is kept by a pull-to-refresh, and its call button does not open a shop", async ({
  app,
}) => {
  await app.open(`/shop/company/detail?id=${shop.agency}`, {
    as: 'member',
    settings: { 'control_m.control_m_phone_tips': '0' },
  })
  await app.screen.locator('section', { hasText: '公司旗下经纪人' }).getByRole('button', { name: '查看更多' }).click()
  await app.sees('安居经纪旗下经纪人')
  await app.settled()
  await app.pullDown()
  // Waiting for the third request makes sure that `lastQuery` sees the one sent after the pull.
  // Its exact query shows that the list is still limited to the agency.
  await expect.poll(() => app.requests('user/agent')).toHaveLength(3)
  await lastQuery(app, 'user/agent').toEqual({ agency_id: String(shop.agency), page: '1' })

  await button(app, '电话咨询').first().click()
  await expect.poll(() => app.phoneCalls('dialler', 'call')).toHaveLength(1)
  await app.at('shopBrokerList')
})

test('places are marked up to the ninety-ninth', async ({ app }) => {
  // Asks for 101 brokers, so that there are places on both sides of the limit. The faked answer
  // then delivers them as a single page.
  const data = await app.read<{ nickname: string }[]>('user/agent?p=101')
  await app.fault({
    path: 'user/agent',
    times: 1,
    body: { status: 'success', code: 200, data, meta: { current_page: 1, last_page: 1 } },
  })
  await app.open('/shop/broker')
  await app.named('第1名').waitFor()
  await app.scroll()
  // The 101st broker must be on the screen first; otherwise the missing hundredth mark could just
  // mean that the list is not drawn that far.
  await app.named(data[100]!.nickname).waitFor()
  await app.named('第99名').waitFor()
  expect(await app.named('第100名').count()).toBe(0)
})
