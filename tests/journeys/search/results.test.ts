/*
 * Covers the pages that a search or a short link leads to, plus the download and feedback pages.
 * In the search tests the answer of `search/count-with-title` decides which tabs exist, and the
 * selected tab decides which list is requested. Changing that answer and then calling
 * `lookAwayForLong` makes the page count again, with its state kept.
 */
import { expect, test } from '../../support/journey'
import { lastQuery, lookAwayForLong, openPages, posted, sendForm, shownQuery } from '../../support/steps'

test('only kinds with matches have a tab, and a late answer for another kind is dropped', async ({ app }) => {
  const data = { house_count: 3, sale_count: 0, community_count: 1 }
  await app.fault({ path: 'search/count-with-title', body: { status: 'success', data } })
  // The list of the first tab stays unanswered until `release` is called, by which time the user
  // has moved to another tab.
  const release = await app.hold({ path: 'houses/list' })
  await app.open('/com/search?search=江')
  await expect.poll(() => app.screen.getByRole('tab').allInnerTexts()).toEqual(['新房(3)', '小区(1)'])
  await app.tap('小区(1)')
  await lastQuery(app, 'community/list').toEqual({ title: 'lk:江', page: '1' })
  await release()
  // Without this wait the count below could be taken before the late answer had a chance to show.
  await app.settled()
  expect(await app.text('澜江壹号').count()).toBe(0)
  await app.screen.getByRole('link').first().click()
  await app.at('saleXiaoquDetail')
})

test('the selected tab stays selected when the matches change, until it has none left', async ({ app }) => {
  const match = (data: object) => app.fault({ path: 'search/count-with-title', body: { status: 'success', data } })
  const seesSelected = (title: string) => app.screen.getByRole('tab', { name: title, selected: true }).waitFor()
  await match({ rent_count: 2, community_count: 1 })
  await app.open('/com/search?search=花园')
  await app.tap('小区(1)')
  await app.settled()

  // A third kind joins while the last tab is selected. The selection must follow the kind, not its
  // place in the row, and the new tab must not load its list.
  await match({ sale_count: 1, rent_count: 2, community_count: 1 })
  await lookAwayForLong(app)
  await app.sees('二手房(1)')
  await seesSelected('小区(1)')
  expect(await app.requests('sale/list')).toEqual([])

  // The selected kind is gone now, so the selection moves to another tab and its list is loaded
  // from page 1.
  await match({ sale_count: 1, rent_count: 2 })
  await lookAwayForLong(app)
  await seesSelected('二手房(1)')
  await lastQuery(app, 'sale/list').toEqual({ title: 'lk:花园', page: '1' })

  // No kind is left, so there is no selection to keep. When matches return, a tab has to be
  // selected afresh.
  await match({})
  await lookAwayForLong(app)
  await app.sees('暂无花园相关数据')
  await match({ rent_count: 2 })
  await lookAwayForLong(app)
  await seesSelected('出租(2)')
  await app.screen.getByRole('link').first().click()
  await app.at('rentDetail')
})

test('a keyword that finds nothing leads home', async ({ app }) => {
  // Holding the answer keeps the loading text on the screen, and its release as a 500 brings the
  // retry button. The retry gets the real answer, because the fault counts once.
  const release = await app.hold({ path: 'search/count-with-title', times: 1, status: 500 })
  await app.open('/com/search?search=火星')
  await app.sees('正在努力加载中，请稍后...')
  await release()
  await app.tap('刷新')
  await app.sees('暂无火星相关数据')
  await app.tap('点击返回首页')
  await app.at('indexIndex')
})

for (const [id, target] of [
  ['address', '/pictures/panorama/1.html'],
  ['wechat', '/pictures/panorama/3.html'],
] as const)
  test(`the web view replaces the short link in the page stack: ${id}`, async ({ app }) => {
    await app.open(`/s?short_id=${id}`)
    await app.at('webviewWebview')
    await expect.poll(() => shownQuery(app).url).toBe(app.url + target)
    // If the short link stayed in the stack, going back would land on it instead of the page
    // before.
    expect(await openPages(app)).not.toContain('shortLink')
  })

test('a short link to a page of the app opens that page', async ({ app }) => {
  await app.open('/s?short_id=path')
  await app.at('saleDetail')
  expect(shownQuery(app)).toEqual({ id: '1' })
  expect(await openPages(app)).not.toContain('shortLink')
})

test('the download page offers only the stores that are set', async ({ app }) => {
  // An empty setting means that this store, or this screenshot, is not offered.
  await app.open('/com/download', { settings: { 'app.app_ios': '', 'app.app_image_2': '' } })
  await app.sees('Android下载')
  expect(await app.text('iPhone下载').count()).toBe(0)
  expect(await app.screen.getByAltText('应用截图').count()).toBe(2)
})

test('feedback is posted under its category, and the page is left', async ({ app }) => {
  await app.open('/com/service/online', { as: 'member' })
  await sendForm(app, { 标题: '建议', 内容: '希望能按学区找房' })
  // The category is not among the filled fields: the page adds it by itself.
  expect(await posted(app, 'online-question/create')).toMatchObject({ title: '建议', category: 'appfankuilei' })
  await app.at('indexIndex')
})
