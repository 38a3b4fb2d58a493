/*
 * Journeys through the lists of homes, projects and communities: loading page by page, recovering
 * from failures, returning from a detail page, and the icons and tabs around the rows. listPage
 * binds the screen to one portal path, and its asked() states the query expected there, so tests
 * advance from request to request. Faults and holds are set before the action whose request they
 * should meet. Several tests change an answer while a listing is open, and then check what the
 * list shows on return.
 */
import type { App } from '../../support/app'
import { answerChanged, answerWith } from '../../support/form'
import { expect, test } from '../../support/journey'
import { openTab } from '../../support/steps'
import { listPage, RENT_HOMES, SALE_HOMES } from './steps'

/**
 * The filter that a plain sale list sends by itself. Tests add the page number as a string, since
 * query values are text.
 */
const homes = { cate_type: SALE_HOMES }

test('a list loads to its end, with a retry after a failed first and second page', async ({ app }) => {
  const transfers = { cate_type: 'rent_shangpu', flow_type: 'flow_type_zhuanrang' }
  await app.fault({ path: 'rent/list', times: 1, status: 500 })
  await app.open('/rent/shangye/syzrlist')
  const list = listPage(app, 'rent/list')
  await list.asked(transfers)
  await app.tap('刷新')
  await list.asked(transfers)
  await expect.poll(() => list.cards().count()).toBe(10)

  await app.fault({ path: 'rent/list', times: 1, status: 500 })
  await app.scroll()
  // The failed page is asked for again under the same number. Moving on to page 3 instead would
  // leave a gap in the rows.
  await list.asked({ ...transfers, page: '2' })
  await app.tap('加载出错了，请点击加载...')
  await list.asked({ ...transfers, page: '2' })
  await app.sees('暂无更多数据，上拉查看更多...')
  // The first page brought ten cards, so the second adds the remaining two and the list is at its
  // end.
  expect(await list.cards().count()).toBe(12)
  // Wait until the error toast has closed, because the next one would not replace it.
  await app.page.locator('.notice').waitFor({ state: 'detached' })
  await app.scroll()
  await app.sees('没有更多数据了，可上拉查看其他数据')
})

for (const [loadedPages, way] of [
  [1, 'back'],
  [4, 'online'],
] as const)
  test(`rows that failed to load after page ${loadedPages} load by themselves after "${way}"`, async ({ app }) => {
    const path = 'sale/list'
    await app.open('/sale/list')
    const list = listPage(app, path)
    await list.asked(homes)
    for (let page = 2; page <= loadedPages; page++) {
      await app.scroll()
      await list.asked({ ...homes, page: String(page) })
    }
    const nextPage = { page: loadedPages + 1 }
    // Without a times limit the fault goes on until it is lifted below. A retry made too early
    // thus cannot load the rows before the way under test is taken.
    await app.fault({ path, query: nextPage, drop: true })
    await app.scroll()
    const retry = app.text('加载出错了，请点击加载...')
    await retry.waitFor()
    if (way === 'back') {
      // A dispatched event needs neither scrolling nor a visible target. An ordinary click could
      // scroll the list first and so set off the loading by itself.
      await list.cards().last().getByRole('link').dispatchEvent('click')
      await app.at('saleDetail')
    }
    // Zero times lifts the fault. In the "back" case this happens while the detail page is open,
    // so the return alone has to bring the missing rows.
    await app.fault({ path, query: nextPage, times: 0 })
    if (way === 'back') await app.page.goBack()
    else await app.page.evaluate(() => dispatchEvent(new Event('online')))
    await app.at('saleList')
    await retry.waitFor({ state: 'detached' })
    await app.settled()
    await app.scroll()
    // Asking for the page after the missing one shows that the missing one has arrived: page 3
    // after a lost page 2, or page 6 after a lost page 5.
    await expect.poll(async () => (await app.requests(path)).at(-1)?.query.page).toBe(String(loadedPages + 2))
  })

test('the last home of a list is still there after a visit, although other homes have moved to the top', async ({
  app,
}) => {
  const path = 'sale/list'
  await app.open('/sale/list')
  const list = listPage(app, path)
  await list.asked(homes)
  await app.fault({ path, query: { page: 2 }, drop: true })
  await app.scroll()
  await app.sees('加载出错了，请点击加载...')
  const last = list.cards().last()
  const title = await last.getByRole('heading').innerText()
  await last.getByRole('link').dispatchEvent('click')
  await app.at('saleDetail')

  const firstPage = await app.read<{ id: number }[]>(`sale/list?cate_type=${SALE_HOMES}`)
  const homesOfAgent = await app.read<{ id: number }[]>('admin/sale/list', 'agent')
  const isOnFirstPage = (id: number) => firstPage.some((row) => row.id === id)
  // Refreshing the agent's homes that are not on the first page moves them to the top. This pushes
  // the home just visited off the first page, where it was last.
  for (const { id } of homesOfAgent) if (!isOnFirstPage(id)) await app.post('admin/sale/refresh', { id }, 'agent')
  await app.fault({ path, query: { page: 2 }, times: 0 })
  // Page 2 works again while page 1 is 300 ms late, so the two answers need not arrive in page
  // order.
  await app.fault({ path, query: { page: 1 }, delay: 300 })
  await app.page.goBack()
  await app.at('saleList')
  await app.misses('加载出错了，请点击加载...')
  await app.settled()
  expect(await list.cards().getByRole('heading').allTextContents()).toContain(title)
})

test('rows that leave a tall screen unfilled load on, until a page fails', async ({ app }) => {
  const path = 'adviser/list/house'
  await app.open('/house/advisers?id=20')
  const list = listPage(app, path)
  await list.asked({ house_id: '20' })
  await app.settled()
  // One page of advisers fills the phone's screen, so nothing more may be requested without a
  // scroll. This is the baseline for the taller screen below.
  expect(await app.requests(path)).toHaveLength(1)

  await app.fault({ path, times: 1, status: 500 })
  // The larger viewport leaves room under the rows, which must trigger page 2 without any
  // scrolling.
  await app.page.setViewportSize({ width: 820, height: 1180 })
  await app.sees('加载出错了，请点击加载...')
  await app.settled()
  await list.asked({ house_id: '20', page: '2' })
  // After the failure the list stops loading on by itself, as it could otherwise repeat a failing
  // request endlessly. A scroll asks for the same page again.
  await app.scroll()
  await list.asked({ house_id: '20', page: '2' })
})

test('a long list keeps few cards, each in its place, and new results start under the bar', async ({ app }) => {
  await app.open('/sale/list')
  const list = listPage(app, 'sale/list')
  const scroller = app.screen.locator('.page-scroller')
  await list.asked(homes)
  // Compare titles, because other texts of a card change with time, such as "31分钟前".
  const firstTitle = () => list.cards().first().getByRole('heading').textContent()
  const first = await firstTitle()
  for (let page = 2; page <= 6; page++) {
    const height = await scroller.evaluate(({ scrollHeight }) => scrollHeight)
    await app.scroll()
    await list.asked({ ...homes, page: String(page) })
    // asked() concerns the request, not the rows. Waiting for the height to grow makes sure that
    // the next scroll goes to the new end and not to the old one.
    await expect.poll(() => scroller.evaluate(({ scrollHeight }) => scrollHeight)).toBeGreaterThan(height + 1000)
  }
  // Six pages are loaded, yet fewer than 30 cards are in the document, so cards away from the view
  // are taken out of it.
  expect(await list.cards().count()).toBeLessThan(30)

  const middle = () =>
    app.page.evaluate(() => document.elementFromPoint(180, 400)?.closest('article')?.querySelector('h3')?.textContent)
  const inSight = await middle()
  const top = await scroller.evaluate(({ scrollTop }) => scrollTop)
  await app.tapAt(180, 400)
  await app.at('saleDetail')
  await app.page.goBack()
  await app.at('saleList')
  // Going to the top and back makes the list rebuild cards at both places. The same titles must
  // reappear at the same offsets, which fails if the space for absent cards is wrong.
  await app.scroll(0)
  await expect.poll(firstTitle).toBe(first)
  await app.scroll(top)
  await expect.poll(middle).toBe(inSight)

  await list.choose('排序', '总价')
  await expect.poll(async () => (await app.requests('sale/list')).at(-1)?.query.order).toBe('zj.asc')
  const [bar, card] = [await list.tab('位置').boundingBox(), await list.cards().first().boundingBox()]
  // The first card's top must be less than 5 pixels from the bar's lower edge, which is what a
  // precision of -1 means.
  expect(card!.y).toBeCloseTo(bar!.y + bar!.height, -1)
})

test('a list that is pulled down while its placeholders are replaced by cards refreshes, and moves back up', async ({
  app,
}) => {
  const showCards = await app.hold({ path: 'sale/list' })
  await app.open('/sale/list')
  const list = listPage(app, 'sale/list')
  const placeholder = app.screen.getByRole('status', { name: '加载中' })
  await placeholder.waitFor()
  await app.still()
  const bar = list.tab('位置')
  const place = await bar.boundingBox()
  const { y } = (await placeholder.boundingBox())!
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...distance: number[]) =>
    app.devTools.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: distance.map((down) => ({ x: 180, y: y + 20 + down })),
    })
  await touch('touchStart', 0)
  for (const distance of [20, 60]) await touch('touchMove', distance)
  // The cards replace the placeholder in the middle of the gesture. Touch events stay bound to the
  // element where the touch began, so the pull must survive the removal of that element.
  await showCards()
  await list.cards().first().waitFor()
  await touch('touchMove', 140)
  await app.sees('释放即可刷新...')
  await touch('touchEnd')
  // The first request filled the list and the second is the refresh. The bar is polled afterwards
  // because it needs time to move back.
  await expect.poll(() => app.requests('sale/list')).toHaveLength(2)
  await expect.poll(() => bar.boundingBox()).toEqual(place)
})

test('nothing moves when the icons, the figures, the advert and the cards arrive', async ({ app }) => {
  // All four answers are held back, so the bar's position can be measured before any of them could
  // move it.
  const held = await Promise.all(
    ['sale/list', 'menu/gen', 'sale/stat', 'push/resources'].map((path) => app.hold({ path })),
  )
  await app.open('/sale/list')
  const list = listPage(app, 'sale/list')
  await list.tab('位置').waitFor()
  const before = await list.tab('位置').boundingBox()
  for (const release of held) await release()
  for (const text of ['找经纪人', '在售套数']) await app.sees(text)
  await app.screen.getByRole('link', { name: '你的房子值多少' }).waitFor()
  // The boxes are compared exactly, so a shift of a single pixel fails.
  expect(await list.tab('位置').boundingBox()).toEqual(before)

  await app.tap('二手房交易信息')
  await app.at('housesPricePrice')
})

test('a card shows all its tags, on a second line if need be', async ({ app }) => {
  const answer = await app.ask<object[]>('rent/list')
  const special_label = ['随时看房', '押一付一', '免中介费'].map((title) => ({ title }))
  // The real first row is kept and only its tags are replaced, so the card has all other fields
  // that it needs.
  await app.fault({ path: 'rent/list', body: { ...answer, data: [{ ...answer.data[0], special_label }] } })
  await app.open('/rent/list')
  await app.sees('免中介费')
  const tags = app.screen.locator('.card-tags .tag')
  const cutOff = await tags.evaluateAll((all) =>
    all.filter((tag) => tag.getBoundingClientRect().bottom > tag.parentElement!.getBoundingClientRect().bottom + 1),
  )
  expect(cutOff).toHaveLength(0)
})

test('a list shows a changed price after the listing has been opened', async ({ app }) => {
  const answer = await app.ask<{ id: number; title: string }[]>('sale/list')
  const [first] = answer.data
  await app.fault({ path: 'sale/list', body: answer })
  await app.open('/sale/list')
  const card = app.screen.getByRole('link', { name: first!.title }).first()
  await card.waitFor()
  // Only the first row gets the new price. The identity check works because first was taken from
  // this same array.
  const data = answer.data.map((row) => (row === first ? { ...row, zj: 8765 } : row))
  await app.fault({ path: 'sale/list', body: { ...answer, data } })
  await answerChanged(app, `sale/get?id=${first!.id}`, { zj: 8765 })
  await card.click()
  await app.at('saleDetail')
  await app.sees('8765')
  await app.page.goBack()
  await app.at('saleList')
  await card.getByText('8765').waitFor()
})

/** Opens a list, and loads more rows than the app refetches when they are stale. */
async function openLongList(app: App) {
  await app.open('/sale/list')
  const list = listPage(app, 'sale/list')
  await list.asked(homes)
  for (const page of ['2', '3', '4']) {
    await app.scroll()
    await list.asked({ ...homes, page })
  }
  // Back at the top, the first card is in the document again, and both callers work with that
  // card.
  await app.scroll(0)
  return list
}

test('a list that is too long for a refetch shows a changed price, too', async ({ app }) => {
  const card = (await openLongList(app)).cards().first()
  // Only the answer for the single listing changes, not that of the list. The new price on the
  // card must therefore come from the opened listing. This relies on listing 1 being the first
  // card.
  await answerChanged(app, 'sale/get?id=1', { zj: 8765 })
  await card.getByRole('link').click()
  await app.at('saleDetail')
  await app.sees('8765')
  await app.page.goBack()
  await app.at('saleList')
  await app.settled()
  await card.getByText('8765').waitFor()
})

test('a deleted listing is removed from a list that is too long for other refetches', async ({ app }) => {
  const card = (await openLongList(app)).cards().first().getByRole('link')
  const title = await card.getByRole('heading').innerText()
  // The home is deleted after the list has loaded, so its card is still there to be tapped.
  // Opening it is what tells the app that it is gone.
  await app.post('admin/sale/delete', { id: 1 }, 'agent')
  await card.click()
  await app.sees('暂无相关数据')
  await app.tap('返回')
  await app.misses(title)
})

test('a changed price is also right on the home page and in a hidden tab', async ({ app }) => {
  await app.open('/', { settings: { 'mobile_navs.mobile_navs_2_url': '/sale/list' } })
  const onHomePage = app.screen.getByRole('region', { name: '推荐' }).getByRole('article').first()
  const title = await onHomePage.getByRole('heading').innerText()
  // The search narrows the list to the home shown on the home page, so both tabs hold the same
  // listing. The title is encoded because it goes into a query.
  const answer = await app.ask<{ id: number }[]>(`sale/list?search=${encodeURIComponent(title)}`)
  await app.fault({ path: 'sale/list', body: answer })
  await openTab(app, '新房')
  const inList = app.screen.getByRole('article').filter({ hasText: title })
  await inList.waitFor()
  await openTab(app, '首页')

  await answerChanged(app, `sale/get?id=${answer.data[0]!.id}`, { zj: 8765 })
  await onHomePage.getByRole('link').first().click()
  await app.at('saleDetail')
  await app.sees('8765')
  // Without new data, only the opened listing can have changed the price.
  await app.hold({ path: '*' })
  await app.page.goBack()
  await app.at('indexIndex')
  await onHomePage.getByText('8765').waitFor()
  await openTab(app, '新房')
  await inList.getByText('8765').waitFor()
})

test('parts that the site has switched off are not requested', async ({ app }) => {
  await app.open('/sale/list', {
    settings: {
      'control_page.sale_list_count': '0',
      'control_m_ad.mobile_ad_sale_list': '0',
      'control_m.control_m_sale_number': '1',
    },
  })
  await app.sees('编号:1')
  // The rows are awaited first, as empty request logs would mean little while the page is still
  // starting.
  expect([await app.requests('sale/stat'), await app.requests('push/resources')]).toEqual([[], []])
})

test("a broker's list has their name in its title, and its listings have the broker as the contact", async ({
  app,
}) => {
  await app.open('/sale/list?user_id=11', {
    given: { title: '林晓二手房' },
    settings: { 'control.agent_show_mark_house_switch': '1' },
  })
  const list = listPage(app, 'sale/list')
  await list.asked({ user_id: '11' })
  await app.sees('林晓二手房')
  expect(await app.requests('menu/gen')).toEqual([])
  expect(await list.cards().first().textContent()).not.toContain('林晓')
  await list.cards().first().click()
  // The broker's id goes along twice: as the list's own filter and as share_from, which makes the
  // broker the contact on the detail page.
  await expect.poll(() => app.page.url()).toMatch(/sale\/detail\?user_id=11&id=\d+&share_from=11$/)

  await app.open('/rent/list?community_id=1')
  await app.sees('小区出租')
  await listPage(app, 'rent/list').asked({ community_id: '1' })
})

test('an icon of the page switches its presets on and off with one request each', async ({ app }) => {
  await app.open('/rent/list')
  const rents = listPage(app, 'rent/list')
  await rents.asked({ cate_type: RENT_HOMES })
  await rents.button('合租').click()
  await rents.asked({ cate_type: RENT_HOMES, zlfs: '2' })
  await rents.button('合租').click()
  await rents.asked({ cate_type: RENT_HOMES })

  await app.open('/house/list?region=1')
  const houses = listPage(app, 'houses/list')
  await houses.asked({ region: 'eq:1' })
  await houses.button('在售楼盘').click()
  await houses.asked({ cate_status: '1' })
  // The icon's preset replaces the region from the address, so the location tab must no longer
  // look active.
  expect(await houses.tab('位置').getAttribute('aria-pressed')).toBe('false')
  // Without cards there is nothing to scroll through, and page 2 would not be requested.
  await houses.cards().first().waitFor()
  await app.scroll()
  await houses.asked({ cate_status: '1', page: '2' })
})

test('the icons of the commercial lists mark the current one, and a tap on another sends one request', async ({
  app,
}) => {
  await app.open('/rent/shangye/park')
  const list = listPage(app, 'rent/list')
  const marked = () => app.screen.getByRole('navigation').getByRole('button', { pressed: true }).allInnerTexts()
  await list.asked({ cate_type: 'rent_park', flow_type: 'flow_type_chuzu' })
  await expect.poll(marked).toEqual(['车位出租'])
  await list.button('车位出租').click()
  expect(await marked()).toEqual(['车位出租'])

  await list.button('厂房出租').click()
  await app.at('rentShangyePlant')
  await expect.poll(marked).toEqual(['厂房出租'])
  await list.asked({ cate_type: 'rent_plant' })
})

test('every commercial list has listings', async ({ app }) => {
  const both = ['xzllist', 'splist', 'tdlist', 'park', 'plant', 'store']
  const paths = [
    ...both.map((kind) => `/sale/shangye/${kind}`),
    ...[...both, 'syzrlist', 'tdzrlist', 'parkzr'].map((kind) => `/rent/shangye/${kind}`),
  ]
  // Six kinds for sale and nine for rent make 15 lists. A set drops duplicates, so a size of 15
  // also proves that no two lists begin with the same card, as they might if a filter were
  // ignored.
  const firstCards = new Set()
  await app.open('/sale/list')
  for (const path of paths) {
    await app.page.goto(app.url + path)
    firstCards.add(await app.screen.getByRole('article').first().textContent())
  }
  expect(firstCards.size).toBe(15)
})

test("a project's activities unfold and open their own pages", async ({ app }) => {
  await app.open('/house/list')
  const card = app.screen.getByRole('article').filter({ hasText: '春风里' })
  // Buttons without text are left out, so that only the rows of activities are counted.
  const rows = card.getByRole('button').filter({ hasText: /./ })
  await card.getByLabel('展开').waitFor()
  expect(await rows.count()).toBe(1)
  await card.getByLabel('展开').click()
  expect(await rows.count()).toBeGreaterThan(3)
  await card.getByLabel('收起').click()
  // The click works only if exactly one row matches, so it also confirms that the card is folded
  // again.
  await rows.click()
  await app.at('commonRankingHouse')
  expect(app.page.url()).toContain('id=1&object_id=1')
})

test('the tab bar shows on its own pages, counts unread chats and closes all other pages', async ({ app }) => {
  const bar = () => app.screen.getByRole('navigation', { name: '主导航' })
  await app.open('/house/list', { as: 'member' })
  await expect.poll(() => bar().getByLabel('消息').innerText()).toMatch(/消息\s+3/)
  expect(await bar().getByLabel('新房').getAttribute('aria-current')).toBe('page')
  await app.open('/house/list', { as: 'agency' })
  await app.sees('99+')
  await openTab(app, '发现')
  await app.at('aspectList')
  // A depth of 0 means that the tab's page is the bottom of the app's history, with no earlier
  // page left to go back to.
  await expect.poll(() => app.page.evaluate(() => history.state.depth)).toBe(0)

  await app.open('/house/list', { as: 'member', settings: { 'control.im_switch': '0' } })
  await bar().getByLabel('消息').click()
  await expect.poll(() => app.page.url()).toContain('/main/notice/notice')

  for (const [path, settings] of [
    ['/sale/list', {}],
    ['/house/list', { 'mobile_navs.mobile_navs_3_url': '/house/list' }],
  ] as const) {
    await app.open(path, { settings })
    // A count does not wait, so the page must have drawn its rows before a missing tab bar counts
    // as proof.
    await app.screen.getByRole('article').first().waitFor()
    expect(await bar().count()).toBe(0)
  }
})

test('the page of a tab has the tab bar if the address of the tab begins with a blank', async ({ app }) => {
  await app.open('/house/list', { settings: { 'mobile_navs.mobile_navs_2_url': ' /house/list' } })
  await app.screen.getByRole('navigation', { name: '主导航' }).waitFor()
})

test('a community tells how its price has moved', async ({ app }) => {
  const [community] = await app.read<object[]>('community/list')
  await answerWith(
    app,
    'community/list',
    [2.5, '-1.2', null].map((ratio, id) => ({ ...community, id, ratio })),
    { times: 1 },
  )
  await app.open('/xiaoqu/list')
  // The arrow replaces the sign: -1.2 reads 1.2%↓, and the anchored pattern rejects a leading
  // minus. Without a ratio the price counts as unchanged.
  for (const text of ['2.5%↑', /^1.2%↓/, '-持平']) await app.sees(text)
})
