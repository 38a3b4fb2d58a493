/*
 * Journeys through the detail page of a sale or rental listing, from its sections, map and chart
 * to its booking button and the contact on a shared link. openListing turns a named state of the
 * demo's cases into an id, opens the page, and returns the record from the same endpoint, so a
 * test can derive its expectations from live values. Faults, holds and settings come before the
 * page is opened, because they must affect the requests of that load. What the page asked of the
 * portal is then checked through the recorded requests.
 */
import { cases } from '../../../portal/city/cases'
import { expect, test } from '../../support/journey'
import { button, lastRequest, shownGiven, shownQuery } from '../../support/steps'
import { openListing } from './steps'

test('a resale listing shows its facts, its surroundings and others like it', async ({ app }) => {
  const sale = await openListing(app, 'sale', 'complete')
  await app.sees(`${sale.zj}万`)
  await app.sees(/首付约\d+万，月供约\d+元/)
  const sections = app.screen.getByRole('heading', { level: 2 })
  expect(await sections.allTextContents()).toEqual([
    ...'房屋配套 房屋概况 小区信息 位置周边 均价走势 推荐房源'.split(' '),
    '考虑卖房？我们可以帮到你',
  ])
  // The listing shown has id 1, so ne:1 asks for others than itself. Its own category is repeated
  // in the query, which keeps the recommendations alike.
  expect((await lastRequest(app, 'sale/list')).query).toEqual({ id: 'ne:1', p: '4', cate_type: `lk:${sale.cate_type}` })

  await button(app, '查看地图').scrollIntoViewIfNeeded()
  await button(app, '查看地图').locator('.v-image--success').waitFor()
  // The success class is awaited before src is read, so the address belongs to a picture that has
  // loaded.
  expect(await button(app, '查看地图').locator('img').getAttribute('src')).toBe(
    `${app.url}/staticimage/v2?ak=demo-map-key&width=345&height=200&zoom=14&center=${sale.map}&markers=${sale.map}`,
  )
  await app.tap('医疗')
  await app.at('housesMapHouse')
  expect(shownQuery(app)).toEqual({ map: sale.map, id: '1', object_type: 'sales', index: '2' })
  await app.sees(sale.title)

  await app.page.goBack()
  const other = app.screen.locator('section article').first().getByRole('heading')
  const title = (await other.textContent())!.trim()
  await other.click()
  // Playwright rejects waiting on a locator that matches several elements, so last() keeps this
  // valid if the title occurs in more than one heading.
  await app.screen.getByRole('heading', { level: 1, name: title }).last().waitFor()
  expect(shownQuery(app).id).not.toBe('1')
})

test('the chart library is fetched when the price trend comes near', async ({ app }) => {
  const sale = await openListing(app, 'sale', 'fallingPrice')
  // Wait for the network to go quiet first. Otherwise a chunk still being requested could be
  // absent from the resource entries, and the negative check would pass too early.
  await app.page.waitForLoadState('networkidle')
  const fetched = () =>
    app.page.evaluate(() =>
      performance
        .getEntriesByType('resource')
        .map(({ name }) => name)
        .join(),
    )
  expect(await fetched()).not.toMatch(/assets\/(line-drawer|v-form-popup)-/)

  const chart = app.screen.getByRole('img', { name: '房价走势' })
  await chart.scrollIntoViewIfNeeded()
  const last = sale.community!.houses_price!.at(-1)!
  await chart.getByText(last.date_add!).waitFor()
  expect(await fetched()).toMatch(/assets\/line-drawer-/)
  await app.screen.locator('[data-icon=iconxiajiang]').waitFor()
  // The tap lands near the right end, where the newest point is expected. Its price has one
  // decimal, so a dj of 9800 would read 9800.0元.
  await chart.tap({ position: { x: 315, y: 110 } })
  await app.sees(`${Number(last.dj).toFixed(1)}元`)
})

test('the section tabs follow the scroll position and jump to a section, and the overview unfolds', async ({ app }) => {
  await openListing(app, 'sale', 'complete')
  await app.scroll(300)
  await app.screen.getByRole('tab', { name: '基本信息', selected: true }).waitFor()
  await app.screen.getByRole('tab', { name: '房屋概况' }).click()
  const overview = app.screen.locator('#detailInfo')
  // A precision of -1 allows a difference of less than 5, so a top edge between 83 and 93 passes.
  // Polling covers the time that scrolling takes.
  await expect.poll(async () => (await overview.boundingBox())!.y).toBeCloseTo(88, -1)

  const folded = (await overview.boundingBox())!.height
  await app.tap('展开')
  await expect.poll(async () => (await overview.boundingBox())!.height).toBeGreaterThan(folded + 100)
  await app.tap('收起')
  await expect.poll(async () => (await overview.boundingBox())!.height).toBe(folded)
})

test('a sold, let or withdrawn listing has a stamp, and cannot be booked', async ({ app }) => {
  async function stamp(name: string) {
    await app.screen.getByRole('img', { name }).waitFor()
    // count() does not wait, so the stamp must be visible first. Before the listing is drawn, a
    // count of zero would prove nothing.
    expect(await button(app, '预约看房').count()).toBe(0)
  }
  await openListing(app, 'sale', 'soldAndOffShelf')
  await stamp('此房已售')
  await openListing(app, 'sale', 'offShelf')
  await stamp('已下架')
  await openListing(app, 'rent', 'let')
  await stamp('此房已租')
})

test('a listing can be booked if the server sends its empty date of sale as zeros', async ({ app }) => {
  await app.fault({ path: 'sale/get', spoil: 'zeros' })
  const { date_deal } = await openListing(app, 'sale', 'complete')
  // The record read by openListing shows that the fault was in effect. Without this check the
  // booking button could appear merely because the date was empty.
  expect(date_deal).toBe('0000-00-00 00:00:00')
  await button(app, '预约看房').waitFor()
})

test('missing data of a listing is omitted or shown as missing', async ({ app }) => {
  await openListing(app, 'sale', 'bare')
  await app.sees('暂无坐标点')
  await app.scroll(300)
  await expect
    .poll(() => app.screen.locator('.section-tabs').getByRole('tab').allInnerTexts())
    .toEqual(['基本信息', '房屋概况', '周边地图'])
  await app.misses(/房屋配套|小区信息|均价走势/)

  await openListing(app, 'sale', 'unpriced')
  await app.sees('面议')
  await button(app, '预算 -').waitFor()

  await openListing(app, 'sale', 'withoutPicture')
  expect(await button(app, '查看图片').count()).toBe(0)

  await openListing(app, 'sale', 'complete', { settings: { 'android.android_checked': '1' } })
  await app.misses('位置周边')
})

test('a rental has its own figures, tabs and offers', async ({ app }) => {
  await openListing(app, 'rent', 'shopTransferWithoutFee')
  for (const text of ['转让费', '租期剩', '相关房源', '考虑出租房源？我们可以帮到你']) await app.sees(text)
  await app.misses(/询底价|均价走势|预算/)

  const rent = await openListing(app, 'rent', 'bare', { as: 'member' })
  await app.scroll(280)
  await expect
    .poll(() => app.screen.locator('.section-tabs').getByRole('tab').allInnerTexts())
    .toEqual(['基本信息', '房屋概况', '位置周边'])
  await app.misses('展开')
  await app.tap('帮我出租')
  await app.at('mainEntrustShow')
  // The form receives the contact's id only if that account is an agent. Any other contact, or
  // none at all, gives 0.
  const be_entrust_id = rent.user?.account_type_key === 'agent' ? rent.user.id : 0
  // Only the form's name is in the address. The title and preset values reach the next page apart
  // from the query.
  expect(shownQuery(app)).toEqual({ formName: 'rententrust' })
  expect(await shownGiven(app)).toEqual({ title: '帮我出租', values: { be_entrust_id } })
})

test('a deleted listing is empty, and a failed load can be tried again', async ({ app }) => {
  await app.open(`/sale/detail?id=${cases.sale.deleted}`)
  await app.sees('暂无相关数据...')
  await app.sees('二手房详情')
  expect(await app.text('No query').count()).toBe(0)

  // Holding the answer keeps the loading state on screen long enough to be seen. Once released it
  // fails with 500, and times: 1 lets the retry through.
  const release = await app.hold({ path: 'sale/get', status: 500, times: 1 })
  await app.open('/sale/detail?id=1')
  await app.screen.getByRole('status', { name: '加载中' }).waitFor()
  await release()
  await app.sees('加载出错了，请重新加载...')
  await app.tap('刷新')
  await app.sees('房屋售价')
})

test('recommendations that fail to load do not affect the listing, and can be retried', async ({ app }) => {
  for (const [kind, message] of [
    ['sale', '服务器开小差了'],
    ['rent', '推荐获取失败'],
  ] as const) {
    // Only the recommendations fail, and only once. openListing must therefore still succeed, and
    // the tap on 刷新 must bring the cards.
    await app.fault({ path: `${kind}/list`, status: 500, times: 1 })
    await openListing(app, kind, 'complete')
    await app.sees(message)
    await app.tap('刷新')
    await app.screen.locator('section article').first().waitFor()
  }
})

test('a link that somebody has shared changes no contact on the page below', async ({ app }) => {
  await openListing(app, 'sale', 'complete')
  await app.page.evaluate(() => window.phone.tapPush({ url: '/sale/detail?id=3&share_from=11', id: 1 }))
  await app.page.waitForURL(/share_from/)
  await app.settled()
  await app.page.goBack()
  // The count is taken before the event, so that the poll recognises a new request for the
  // listing. Checking for the card before that refetch would miss a sharer who came in with it.
  const asked = (await app.requests('sale/get')).length
  await app.page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await expect.poll(async () => (await app.requests('sale/get')).length).toBeGreaterThan(asked)
  await app.settled()
  expect(await app.screen.getByRole('group', { name: '分享人' }).count()).toBe(0)
})

test('on a shared link the sharer is the contact, and the recommendations wait for them', async ({ app }) => {
  // The sharer arrives 800 ms late, after the listing can be shown. A single sale/list request at
  // the end proves that recommendations were not loaded once without the sharer and again with
  // them.
  await app.fault({ path: 'user/get', delay: 800, times: 1 })
  await openListing(app, 'sale', 'complete', { query: '&share_from=13', as: 'member' })
  const card = app.screen.getByRole('group', { name: '分享人' })
  const name = (await card.getByRole('button').first().innerText()).trim()
  await app.screen.locator('#detailBase').getByText(name).waitFor()
  await app.screen.locator('section article').first().waitFor()
  expect(await app.requests('sale/list')).toHaveLength(1)
  await app.tap('帮我卖房')
  await app.at('mainEntrustShow')
  expect(await shownGiven(app)).toMatchObject({ values: { be_entrust_id: 13 } })

  // The label is not that of a private owner, although an adviser has no agency either.
  await openListing(app, 'sale', 'complete', { query: '&share_from=41' })
  await app.screen.locator('#detailBase').getByText('金牌顾问').waitFor()

  // No sharer card results from this id, yet the recommendations must not wait for one forever.
  await openListing(app, 'sale', 'complete', { query: '&share_from=9999' })
  await app.screen.locator('section article').first().waitFor()
  expect(await app.screen.getByRole('group', { name: '分享人' }).count()).toBe(0)

  await app.fault({ path: 'user/get', times: 2, message: '服务繁忙' })
  await openListing(app, 'sale', 'complete', { query: '&share_from=13' })
  await app.sees('服务繁忙')
})
