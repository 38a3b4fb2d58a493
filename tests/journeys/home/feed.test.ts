/*
 * Exercises the feed of cards on the home page: paging, its tabs, retries after errors and
 * listings that disappear. The tests look at two things together, the number of cards shown and
 * the page numbers requested, since a skipped or doubled page can leave a plausible list. Faults
 * are set before the step that triggers the request, and held requests are released later to make
 * an answer arrive too late.
 */
import type { App } from '../../support/app'
import { expect, test } from '../../support/journey'
import { openTab } from '../../support/steps'
import { cardsOf, ONE_BLOCK, pushRequests, region, RENT_FEED, SALE_FEED } from './steps'

const holds = (app: App, count: number) => expect.poll(() => cardsOf(app, '推荐').count()).toBe(count)

/**
 * The numbers come from the query of the logged requests and are therefore strings, in the order
 * in which they were asked for.
 */
const pagesAsked = async (app: App, space: string) => (await pushRequests(app, space)).map(({ query }) => query.page)

/**
 * The fault is used up by one request, so a retry of the same page succeeds.
 */
const failPage = (app: App, page: number) =>
  app.fault({ path: 'push/resources', query: { space_uid: SALE_FEED, page }, status: 500, times: 1 })

/**
 * Every round of the poll scrolls again before counting, because each loaded page moves the bottom
 * further down.
 */
async function scrollUntil(app: App, text: string) {
  await expect.poll(async () => (await app.scroll(), app.text(text).count())).toBe(1)
}

test('the feed pages until a page is empty, then offers its list', async ({ app }) => {
  await app.open('/')
  await holds(app, 10)
  await scrollUntil(app, '查看全部二手房')
  await holds(app, 20)
  // Two pages bring ten cards each; the third is empty, and only that tells the feed that it has
  // ended.
  expect(await pagesAsked(app, SALE_FEED)).toEqual(['1', '2', '3'])
  await app.tap('查看全部二手房')
  await app.at('saleList')
})

test('two tabs with the same kind of cards both work, and a tab without a link has no button at its end', async ({
  app,
}) => {
  await app.open('/')
  await holds(app, 10)
  const first = () => cardsOf(app, '推荐').first().getByRole('heading').textContent()
  const before = await first()
  await app.tap('低总价')
  await expect.poll(first).not.toBe(before)
  await scrollUntil(app, '暂无更多数据')

  await app.pullDown()
  // A pull-down goes back to the first tab, so its former first card must return as well.
  await region(app, '推荐').getByRole('tab', { name: '热门二手房', selected: true }).waitFor()
  await expect.poll(first).toBe(before)
})

test('the feed keeps its tab if the blocks failed during a pull-down and load on the next return', async ({ app }) => {
  const blocks = { path: 'push/resources', query: { space_uid: ONE_BLOCK.space_uid } }
  await app.open('/', { settings: ONE_BLOCK.settings })
  await holds(app, 10)
  await app.fault({ ...blocks, message: '推送暂不可用', times: 1 })
  await app.pullDown()
  await app.sees('推送暂不可用')
  await app.tap('低总价')
  await app.settled()
  await openTab(app, '新房')
  await app.at('housesList')
  await openTab(app, '首页')
  await app.at('indexIndex')
  // The three requests are the opening, the pull-down that failed and the return to the tab.
  await expect.poll(() => pushRequests(app, ONE_BLOCK.space_uid)).toHaveLength(3)
  await app.settled()
  // The blocks have arrived by now, and their late success must not reset the tab chosen in the
  // meantime.
  await region(app, '推荐').getByRole('tab', { name: '低总价', selected: true }).waitFor()
})

test('a late page does not land in the tab that was chosen meanwhile', async ({ app }) => {
  // The first feed is still waiting when the other tab is chosen, and its answer is released only
  // once that tab has its ten cards.
  const release = await app.hold({ path: 'push/resources', query: { space_uid: SALE_FEED } })
  await app.open('/')
  await app.tap('品质租房')
  await holds(app, 10)
  await release()
  await scrollUntil(app, '查看全部租房')
  // Ten cards and then three make 13; cards from the released answer would raise the number.
  await holds(app, 13)
  expect(await pagesAsked(app, RENT_FEED)).toEqual(['1', '2', '3'])
})

const retries: Record<string, (app: App) => Promise<unknown>> = {
  'a tap': (app) => app.text('加载出错了，请点击加载').dispatchEvent('click'),
  'reaching the bottom': (app) => app.scroll(),
  'a pull-down': (app) => app.pullDown(),
}

for (const retry of Object.keys(retries))
  test(`a first page that failed to load is retried by ${retry}`, async ({ app }) => {
    await failPage(app, 1)
    await app.open('/')
    await app.sees('加载出错了，请点击加载')
    await app.misses('服务器开小差了')
    await retries[retry]!(app)
    await cardsOf(app, '推荐').first().waitFor()
    // Page 1 has to be asked for twice in a row. Later pages may follow, so only the first two
    // requests are compared.
    expect((await pagesAsked(app, SALE_FEED)).slice(0, 2)).toEqual(['1', '1'])
  })

test('a later page that failed is not skipped', async ({ app }) => {
  await failPage(app, 2)
  await app.open('/')
  await holds(app, 10)
  await scrollUntil(app, '加载出错了，请点击加载')
  await app.tap('加载出错了，请点击加载...')
  await holds(app, 20)
  // The failed page is requested again before page 3; moving on would leave a gap of ten cards.
  expect((await pagesAsked(app, SALE_FEED)).slice(0, 3)).toEqual(['1', '2', '2'])
})

test('a later page that failed loads when the user returns from another tab', async ({ app }) => {
  await failPage(app, 2)
  await app.open('/')
  await holds(app, 10)
  await scrollUntil(app, '加载出错了，请点击加载')
  await openTab(app, '新房')
  await app.at('housesList')
  await openTab(app, '首页')
  // No retry is tapped here: the return to the tab alone has to load the missing page.
  await holds(app, 20)
})

test('a listing is missing from the feed while it is deleted, but not because of a deleted rental with its id', async ({
  app,
}) => {
  const message = 'No query results for model'
  await app.open('/')
  const home = cardsOf(app, '推荐').first().getByRole('link')
  const title = await home.getByRole('heading').innerText()
  await home.click()
  await app.at('saleDetail')
  // The query with the id is reused for a rental, so that both kinds of listing share the same id.
  const { search } = new URL(app.page.url())

  for (const path of ['rent/get', 'sale/get'])
    await app.fault({ path, message, body: { status: 'error', data: { message } } })
  await app.open(`/rent/detail${search}`)
  await app.sees('暂无相关数据')
  await app.tap('返回')
  // The missing rental must not have removed the home for sale, whose card is still there to be
  // tapped.
  await region(app, '推荐').getByRole('link', { name: title }).click()
  await app.at('saleDetail')
  await app.sees('暂无相关数据')
  await app.tap('返回')
  // Only now has the sale itself been reported as missing, so its card goes and nine remain.
  await holds(app, 9)
  await app.misses(title)

  // Zero times ends the fault, and the forward step opens the same listing again, this time with
  // data. That success has to bring the card back.
  await app.fault({ path: 'sale/get', times: 0 })
  await app.page.goForward()
  await app.at('saleDetail')
  await app.sees(title)
  await app.tap('返回')
  await holds(app, 10)
})

test('a pull-down shows a listing again that was missing for a while', async ({ app }) => {
  const message = 'No query results for model'
  await app.open('/')
  const card = cardsOf(app, '推荐').first().getByRole('link')
  const title = await card.getByRole('heading').innerText()
  await app.fault({ path: 'sale/get', times: 1, message, body: { status: 'error', data: { message } } })
  await card.click()
  await app.sees('暂无相关数据')
  await app.tap('返回')
  await holds(app, 9)

  await app.pullDown()
  await holds(app, 10)
  await region(app, '推荐').getByRole('link', { name: title }).waitFor()
  // The second request is the pull-down; hiding the card on the way back must not fetch anything.
  expect(await pagesAsked(app, SALE_FEED)).toEqual(['1', '1'])
})
