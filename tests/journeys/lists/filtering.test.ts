/*
 * Drives the filter bar, search box, icons and pull-down of list pages and checks the queries they
 * send. Many tests open an address, wrap the screen with `listPage`, and then alternate an action
 * with `asked`, which demands exactly one new request with exactly the given query. The `listPage`
 * object holds the count of requests already claimed, so an action that sends one needs its own
 * `asked` before the next action that does; otherwise the next comparison sees two. Where the
 * number of requests is not fixed or not of interest, `lastQuery` looks at the newest one alone.
 */
import { cases } from '../../../portal/city/cases'
import type { App } from '../../support/app'
import { expect, test } from '../../support/journey'
import { lastQuery, lastRequest } from '../../support/steps'
import { listPage, RENT_HOMES, SALE_HOMES } from './steps'

/**
 * The query of a sale list without filters; `asked` adds `page: '1'`. Expectations spread it
 * first, so that a later `cate_type` would override it.
 */
const homes = { cate_type: SALE_HOMES }

test('narrows the homes by place, price and rooms, and resets it all', async ({ app }) => {
  await app.open('/sale/list')
  const list = listPage(app, 'sale/list')
  await list.asked(homes)

  // Tapping the district must send nothing yet, since `asked` accepts just one request for both
  // taps.
  await list.choose('位置', '滨江区', '长河')
  await list.asked({ ...homes, region: 'eq:103' })
  // The group selects the 不限 in the column of this district. It widens the search from 长河 (103) to
  // the whole district (1) and does not drop the region.
  await list.choose('位置', '滨江区/不限')
  await list.asked({ ...homes, region: 'eq:1' })
  await list.choose('价格', '200-300万')
  await list.asked({ ...homes, region: 'eq:1', zj: 'bt:200,300' })
  // This panel takes several options and sends them together on 确定, joined by `||`.
  await list.choose('户型', '2室', '3室', '确定')
  await list.asked({ ...homes, region: 'eq:1', zj: 'bt:200,300', shi: 'eq:2||eq:3' })
  const cards = await list.cards().allTextContents()
  expect(cards.length).toBeGreaterThan(0)
  // The `s` flag lets `.` cross line breaks in the card's text. `2\d\d|300` includes both ends of
  // the range, and the pattern relies on the order rooms, price, district.
  for (const card of cards) expect(card).toMatch(/[23]室.*(2\d\d|300)\s*万.*滨江区/s)

  // The same option is chosen twice: the first choice sorts upwards, the second turns the order
  // round.
  for (const order of ['dj.asc', 'dj.desc']) {
    await list.choose('排序', '单价')
    await list.asked({ ...homes, region: 'eq:1', zj: 'bt:200,300', shi: 'eq:2||eq:3', order })
  }
  // The reset sits in one panel but clears the filters of the others too, and the sort order with
  // them.
  await list.choose('更多', '重置')
  await list.asked(homes)
  expect(await list.tab('位置').getAttribute('aria-pressed')).toBe('false')
})

test('options selected in a closed panel are sent with the next filter', async ({ app }) => {
  await app.open('/rent/list', { small: true })
  const list = listPage(app, 'rent/list')
  await list.asked({ cate_type: RENT_HOMES })

  await list.choose('更多', '朝向/南')
  // Closes the panel without 确定. If it stayed open, the next `choose` would stall, because it
  // first waits for the dialog to go away.
  await app.tapAt(160, 555)
  await list.choose('位置', '地铁', '1号线')
  // Going back closes the panel before a station is chosen. The next step taps 鼓楼站 without opening
  // 地铁 and 1号线 again, so the panel has to reopen at that line.
  await app.page.evaluate(() => window.phone!.pressBack())
  await list.choose('位置', '鼓楼站')
  // One request carries the orientation from the closed panel together with the line and the
  // station.
  await list.asked({ cate_type: RENT_HOMES, cx: 'eq:2', cate_line: 'eq:11', cate_metro: 'eq:1103' })
  expect(await list.tab('更多').getAttribute('aria-pressed')).toBe('true')
  await list.tab('租金').waitFor()
})

test('filtering by a type of home replaces the default types, and a commercial type opens its own list', async ({
  app,
}) => {
  await app.open('/sale/list', { settings: { 'control.line_switch': '0' } })
  const list = listPage(app, 'sale/list')
  await list.asked(homes)
  await list.choose('位置')
  // `count()` does not wait. Without this line it could return 0 for 地铁 just because the panel was
  // not drawn yet.
  await list.button('区域').waitFor()
  expect(await list.button('地铁').count()).toBe(0)
  // A second tap on the tab closes the panel, as the next `choose` requires.
  await list.tab('位置').click()

  await list.choose('更多', '别墅', '确定')
  await list.asked({ cate_type: 'eq:sale_bs' })
  // This option needs no 确定: it leads straight to another page. That page loads from the same
  // path, so `list` goes on counting its requests.
  await list.choose('更多', '写字楼')
  await app.at('saleShangyeXzllist')
  await list.asked({ cate_type: 'sale_xzl' })

  await app.page.goBack()
  await app.at('saleList')
  // The panel is still open after the return, so 确定 can be tapped at once. It must send the villas
  // again, not the office type that led away.
  await list.button('确定').click()
  await list.asked({ cate_type: 'eq:sale_bs' })
})

test("a community's list keeps its community with all filters, and a filter replaces the one of an icon", async ({
  app,
}) => {
  await app.open('/sale/list?community_id=1', { given: { title: '滨江花园二手房' } })
  const list = listPage(app, 'sale/list')
  // A community's list is not limited to the default types, so `homes` is not part of its queries.
  const scope = { community_id: '1' }
  // Checks all three buttons each time: the named ones must be pressed and the others not. `lit()`
  // therefore means that none is.
  const lit = async (...names: string[]) => {
    for (const name of ['三居室', '户型', '位置'])
      await expect.poll(() => list.button(name).getAttribute('aria-pressed')).toBe(String(names.includes(name)))
  }
  await list.asked(scope)
  await list.button('三居室').click()
  // The icon sends the bare value `3`, whereas the filter bar sends `eq:3`. This tells the two
  // sources apart in the requests below.
  await list.asked({ ...scope, shi: '3' })
  await lit('三居室', '户型')

  // A choice made by the icon alone survives the pull-down, unlike the filters of the bar further
  // down.
  await app.pullDown()
  await list.asked({ ...scope, shi: '3' })
  await lit('三居室', '户型')
  await list.choose('位置', '滨江区', '长河')
  await list.asked({ ...scope, shi: 'eq:3', region: 'eq:103' })
  await lit('三居室', '户型', '位置')
  // 3室 is already selected through the icon, so tapping it deselects it. Only 2室 is left, and the
  // icon goes out while the tab stays lit.
  await list.choose('户型', '3室', '2室', '确定')
  await list.asked({ ...scope, shi: 'eq:2', region: 'eq:103' })
  await lit('户型', '位置')

  await app.pullDown()
  // The filters are gone, but the community stays, because it belongs to the page and not to the
  // selection.
  await list.asked(scope)
  await lit()
  await app.sees('滨江花园二手房')
})

test('a district or a keyword replaces the surroundings of a school, a price keeps them', async ({ app }) => {
  await app.open(`/sale/school/detail?id=${cases.school.complete}`)
  // The expected area is built from the school's own coordinates, so the test does not depend on
  // the values in the sample data.
  const { map } = await app.read(`around/get?id=${cases.school.complete}`)
  const surroundings = { ...homes, map: `ds:${map},3000` }
  const list = listPage(app, 'sale/list')
  const isLit = () => list.tab('位置').getAttribute('aria-pressed')

  await app.tap(/在售房源/)
  await list.asked(surroundings)
  // The surroundings count as a place, so the tab is lit although no district was chosen.
  await expect.poll(isLit).toBe('true')
  await list.choose('价格', '200-300万')
  await list.asked({ ...surroundings, zj: 'bt:200,300' })
  await list.choose('位置', '滨江区', '长河')
  // The district takes the place of `map`, while the price chosen before it remains.
  await list.asked({ ...homes, region: 'eq:103', zj: 'bt:200,300' })

  // One step back is enough to reach the school, so the filters must not have added history
  // entries. Opening the list again starts without the price.
  await app.page.goBack()
  await app.tap(/在售房源/)
  await list.asked(surroundings)
  await list.search('花园')
  await list.asked({ ...homes, search: '花园' })
  await expect.poll(isLit).toBe('false')
  // Clearing the keyword does not bring the surroundings back; the price that follows is sent
  // without them as well.
  await list.search('')
  await list.asked(homes)
  await list.choose('价格', '200-300万')
  await list.asked({ ...homes, zj: 'bt:200,300' })

  await app.page.goBack()
  await app.tap(/在售房源/)
  await list.asked(surroundings)
  // 不限 has to remove the surroundings too, although they were never chosen in this panel.
  await list.choose('位置', '不限')
  await list.asked(homes)
})

test('the filter bar and the search box show the active filters and keyword', async ({ app }) => {
  await app.open('/sale/list?search=花园')
  const list = listPage(app, 'sale/list')
  await list.asked({ ...homes, search: '花园' })
  await list.choose('位置', '滨江区')
  // The district was tapped but not applied, so its tab must not stay lit once the panel is
  // closed.
  await app.page.evaluate(() => window.phone!.pressBack())
  await expect.poll(() => list.tab('位置').getAttribute('aria-pressed')).toBe('false')

  // Text that was typed but not submitted is discarded on going back, even if the box was emptied.
  for (const typed of ['别的', '']) {
    await list.input().fill(typed)
    await app.page.evaluate(() => window.phone!.pressBack())
    await expect.poll(() => list.input().inputValue()).toBe('花园')
  }

  await list.choose('更多', '别墅', '确定')
  // `region` comes from the district tapped in the panel that was closed above; it is sent along
  // with this filter.
  const villas = { cate_type: 'eq:sale_bs', region: 'eq:1', search: '花园' }
  await list.asked(villas)
  await app.pullDown()
  await list.asked(homes)
})

test('filters from the URL are shown and kept, and other parameters are only sent with the first request', async ({
  app,
}) => {
  // `constructor` is a name that plain JavaScript objects inherit, so a careless lookup by
  // parameter name would take it for a known filter. It has to pass through like `request_record`.
  await app.open('/house/list?region=1&shi=3&request_record=1&search=春&constructor=1')
  const list = listPage(app, 'houses/list')
  // Known filters get the operator `eq:`, while the other parameters are sent as they stand in the
  // address.
  await list.asked({ region: 'eq:1', shi: 'eq:3', request_record: '1', search: '春', constructor: '1' })
  expect(await list.input().inputValue()).toBe('春')
  await expect.poll(() => list.tab('户型').getAttribute('aria-pressed')).toBe('true')

  await list.search('江')
  // The new search keeps the filters but no longer sends `request_record` and `constructor`.
  await list.asked({ region: 'eq:1', shi: 'eq:3', search: '江' })
  await list.button('正在登记').click()
  await list.asked({ region: 'eq:1', shi: 'eq:3', search: '江', house_lottery_state: 'eq:enrolling' })
})

test('a filter from the address may bring its own operator; an empty one asks for nothing', async ({ app }) => {
  await app.open('/sale/list?zj=bt:200,300&shi=')
  // `bt:` is kept and not wrapped in a second operator, and `shi` is missing from the query
  // altogether.
  await listPage(app, 'sale/list').asked({ ...homes, zj: 'bt:200,300' })
})

test('sorting and filtering keep the keyword that the new homes were opened with', async ({ app }) => {
  await app.open('/house/list?search=春风里')
  const list = listPage(app, 'houses/list')
  await list.asked({ search: '春风里' })
  await list.choose('排序', '价格')
  // The keyword came from the address and not from the search box, yet it must outlast both
  // changes.
  await list.asked({ search: '春风里', order: 'dj.asc' })
  await list.button('正在登记').click()
  await list.asked({ search: '春风里', order: 'dj.asc', house_lottery_state: 'eq:enrolling' })
})

test('a filter bar that loads late shows the current filters', async ({ app }) => {
  // Holds back the plugins, so that the list can already be searched while the filter bar is still
  // missing.
  const release = await app.hold({ path: 'plugins' })
  await app.open('/house/list?region=1')
  const list = listPage(app, 'houses/list')
  await list.asked({ region: 'eq:1' })
  await list.search('春')
  await list.asked({ region: 'eq:1', search: '春' })
  // This button replaces the whole selection: both the region and the keyword disappear from the
  // query.
  await list.button('在售楼盘').click()
  await list.asked({ cate_status: '1' })

  await release()
  // The bar is drawn only now. It has to show the present selection and not the `region=1` of the
  // address.
  expect(await list.tab('位置').getAttribute('aria-pressed')).toBe('false')
  await list.search('江')
  await list.asked({ cate_status: '1', search: '江' })
})

test('a filter whose plugin is off does not stay in the selection', async ({ app }) => {
  await app.open('/house/list?house_lottery_state=enrolling', { settings: { 'plugin.house-lottery.enabled': false } })
  const list = listPage(app, 'houses/list')
  // Any change of a filter would do here; it makes the page build a new query from its selection.
  await list.choose('位置', '不限')
  // `toEqual` is needed, because it fails if `house_lottery_state` is still sent.
  await lastQuery(app, 'houses/list').toEqual({ page: '1' })
})

test('a pull-down drops the filters, the keyword and their marks', async ({ app }) => {
  await app.open('/sale/list?search=花园&shi=3')
  const list = listPage(app, 'sale/list')
  await list.asked({ ...homes, search: '花园', shi: 'eq:3' })

  await app.pullDown()
  await list.asked(homes)
  expect(await list.input().inputValue()).toBe('')
  expect(await list.tab('户型').getAttribute('aria-pressed')).toBe('false')
  await app.still()
  // A further filter shows that the dropped ones are really forgotten and do not return with the
  // next request.
  await list.choose('排序', '面积')
  await list.asked({ ...homes, order: 'mj.asc' })
})

test('a failed pull-down keeps the old rows, unless it has cleared a filter', async ({ app }) => {
  await app.open('/sale/list')
  const list = listPage(app, 'sale/list')
  await list.asked(homes)
  // Keeps the answer waiting, so that the old rows can be observed while they are marked as busy.
  const release = await app.hold({ path: 'sale/list' })
  await app.pullDown()
  const outdated = app.screen.locator('[aria-busy=true]').getByRole('article')
  await expect(outdated).toHaveCount(10)
  await release()
  await expect(outdated).toHaveCount(0)
  await list.asked(homes)

  // The filters are unchanged, so the old rows still fit the query and may stay when the reload
  // fails.
  await app.fault({ path: 'sale/list', times: 1, status: 500 })
  await app.pullDown()
  await list.asked(homes)
  await expect(list.cards()).toHaveCount(10)
  await app.scroll()
  // The `page` given here overrides the default in `asked`. Reaching page 2 shows that the failure
  // has not upset the paging.
  await list.asked({ ...homes, page: '2' })
  await expect(list.cards()).toHaveCount(20)

  await list.button('三居室').click()
  await list.asked({ ...homes, shi: '3' })
  await list.choose('位置', '滨江区', '长河')
  await list.asked({ ...homes, shi: 'eq:3', region: 'eq:103' })
  await app.fault({ path: 'sale/list', times: 1, status: 500 })
  // This pull-down clears the region. The old rows no longer match the query, so the error takes
  // their place.
  await app.pullDown()
  await app.sees('加载出错了，请重新加载...')
  await expect(list.cards()).toHaveCount(0)
})

for (const [event, retry] of [
  ['a tap on the retry button', (app: App) => app.tap('筛选条件加载出错了，请点击加载...')],
  ['a reconnection', (app: App) => app.page.evaluate(() => dispatchEvent(new Event('online')))],
] as const)
  test(`filters that fail to load are applied after ${event}`, async ({ app }) => {
    // Both the settings, which describe the filters, and the rows have to fail, or the page would
    // not depend on the retry.
    const failing = ['/system_setting.json', 'sale/list']
    for (const path of failing) await app.fault({ path, status: 502 })
    await app.open('/sale/list?shi=3')
    await app.sees('筛选条件加载出错了，请点击加载...')
    for (const path of failing) await app.fault({ path, times: 0 })
    await retry(app)
    // The number of failed attempts is left open, so only the newest request is compared.
    await lastQuery(app, 'sale/list').toMatchObject({ shi: 'eq:3', page: '1' })
    expect(await listPage(app, 'sale/list').tab('户型').getAttribute('aria-pressed')).toBe('true')
  })

test('a single filter is shown as tabs, or as a tree if its options have children', async ({ app }) => {
  await app.open('/news/list')
  await app.screen.getByRole('tab').nth(1).click()
  await lastQuery(app, 'news/list').toEqual({ page: '1', category: expect.stringMatching(/^eq:\w+$/) })
  const { category = '' } = (await lastRequest(app, 'news/list')).query
  await app.tap('不限')
  await lastQuery(app, 'news/list').toEqual({ page: '1' })

  // The address takes the plain value, so the leading `eq:` is cut off: `eq:12` would become `12`.
  await app.open(`/news/list?category=${category.slice(3)}`)
  await app.screen.getByRole('tab', { selected: true }).filter({ hasNotText: '不限' }).waitFor()
  await app.tap('不限')
  await lastQuery(app, 'news/list').toEqual({ page: '1' })

  const { meta } = await (await fetch(`${app.url}/system_setting.json`)).json()
  // Gives the news list the filter of another page, whose options have children, to get the tree
  // in place of the tabs.
  await app.open('/news/list', { settings: { 'meta.housesNewsList': meta.housesAskList } })
  await listPage(app, 'news/list').choose('分类')
  const columns = app.screen.getByRole('dialog').getByRole('group')
  await columns.first().getByRole('button').nth(1).click()
  await columns.nth(1).getByRole('button').nth(1).click()
  await lastQuery(app, 'news/list').toEqual({ page: '1', category: 'eq:101' })
})

test('a page without filters has no filter bar', async ({ app }) => {
  await app.open('/sale/list', { settings: { 'meta.saleList': { items: [] } } })
  // Waits for the rows first, since a count of 0 would prove nothing on a page that is still
  // empty.
  await app.screen.getByRole('article').first().waitFor()
  expect(await app.screen.getByRole('group', { name: '筛选' }).count()).toBe(0)
})

test('a long column opens with its chosen row in sight', async ({ app }) => {
  await app.open('/sale/list')
  // The low screen makes the stations overflow their column, and the last one needs scrolling to
  // be seen.
  await app.page.setViewportSize({ width: 375, height: 360 })
  const list = listPage(app, 'sale/list')
  await list.choose('位置', '地铁', '2号线')
  const stations = app.screen.getByRole('group', { name: '2号线' })
  await stations.getByRole('button').last().click()
  await list.choose('位置')
  await app.still()
  const [column, row] = [
    await stations.boundingBox(),
    await stations.getByRole('button', { pressed: true }).boundingBox(),
  ]
  // Proves that the column did scroll; if all rows fitted, the next check would pass by itself.
  expect(await stations.evaluate(({ scrollTop }) => scrollTop)).toBeGreaterThan(0)
  // The pixel added allows for fractions in the measured boxes.
  expect(row!.y + row!.height).toBeLessThanOrEqual(column!.y + column!.height + 1)
})

test('a panel and the search overlay never lie on one another', async ({ app }) => {
  await app.open('/sale/list?user_id=11', {
    settings: { 'control_page.sale_list_count': '0', 'control_m_ad.mobile_ad_sale_list': '0' },
  })
  const list = listPage(app, 'sale/list')
  await list.choose('价格')
  await list.input().click()
  await app.sees('热门推荐')
  await expect.poll(() => app.screen.getByRole('dialog').count()).toBe(0)
})

test('opening a panel over a short list is not taken for a scroll to its end', async ({ app }) => {
  await app.open('/sale/list?search=没有这个小区')
  const list = listPage(app, 'sale/list')
  await app.sees('暂无相关数据...')
  await app.sees('在售套数')
  await list.choose('价格')
  // Opening the panel moves the bar to the top of the screen. This movement is the scroll that
  // must not count as reaching the end.
  await expect.poll(async () => (await list.tab('价格').boundingBox())!.y).toBeLessThan(46)
  // The text must stay absent, so it can only be checked after the page has had time to react.
  await app.still()
  expect(await app.text('没有更多数据了').count()).toBe(0)
})
