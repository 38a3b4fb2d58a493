/*
 * Drives the home page in a browser and checks what it shows, which requests it sends and how it
 * recovers from failures. Most tests first set up faults or delays for request paths, then open
 * the page and act on it, so the order matters: a fault registered after the page has asked comes
 * too late for that request. Blocks are found by their region names through the helpers from
 * `./steps`, and the banner and the blocks share one path but differ in `space_uid`. The last
 * tests look at the browser itself: layout shifts, script sizes and the moment at which code is
 * loaded.
 */
import { expect, test } from '../../support/journey'
import { openTab } from '../../support/steps'
import { BANNER, cardsOf, homeSettings, ONE_BLOCK, pushRequests, region } from './steps'

test('home is put together from its settings, and a card logs its tap and opens its listing', async ({ app }) => {
  await app.open('/', { settings: { 'home_adverts.quick_row': '1' } })
  await app.sees('澜江房产')
  await app.sees(/二手均价\s*-2.5%/)
  await app.sees(/成交量\s*持平/)
  await app.screen.getByAltText('周末看房团').waitFor()
  await region(app, '新房优选').getByAltText('团购更划算').waitFor()
  // A function, so that each poll reads the headings anew. The texts come in document order, so
  // the comparison checks the order of the blocks as well as their presence.
  const titles = () => app.screen.getByRole('heading', { level: 2 }).allTextContents()
  await expect.poll(titles).toEqual(['二手好房', '新房优选', '精选小区', '热门资讯'])

  await cardsOf(app, '二手好房').first().click()
  await app.at('saleDetail')
  // Polled, because the log request need not have been sent by the time the listing is shown.
  await expect.poll(() => app.requests('push/resources/click')).toHaveLength(1)

  await app.tap('返回')
  await region(app, '二手好房').getByRole('button', { name: '更多' }).click()
  await app.at('saleList')
  // The one request is that of the first opening. A second would mean that coming back from the
  // listing had loaded the banner again.
  expect(await pushRequests(app, BANNER), 'a return does not reload').toHaveLength(1)
})

test('a block’s advert carries the site’s advert tag, when there is one', async ({ app }) => {
  const advert = () => region(app, '新房优选').getByRole('button', { name: '团购更划算' })
  await app.open('/', { settings: { 'other.ad_tag_image': '' } })
  // `count()` does not wait, so the advert has to be there first. On a page that is still empty,
  // the check for no tag would pass without proving anything.
  await advert().waitFor()
  expect(await advert().getByAltText('广告').count()).toBe(0)

  await app.open('/', { settings: { 'other.ad_tag_image': '/static/images/vip.png' } })
  await advert().getByAltText('广告').waitFor()
})

test('icons come in pages of ten; counted rows show their counts and today’s', async ({ app }) => {
  await app.open('/', { settings: homeSettings({ statistics_navs: 1 }) })
  // The exact name matches the label alone, while `innerText` also returns the counts shown in the
  // cell.
  const cell = (name: string) => app.screen.getByRole('button', { name, exact: true }).innerText()
  expect(await cell('热门楼盘')).toContain('今日99+')
  expect(await cell('最新开盘')).toContain('今日+5')
  // The pattern spans the whole text: the count, then the label. A row with an addition for today,
  // such as `今日+5`, would not match.
  expect(await cell('全部楼盘')).toMatch(/^40\s+全部楼盘$/)
  expect(await cell('正在登记')).toMatch(/^[1-9]/)

  const icons = app.screen.getByRole('navigation').filter({ hasText: '房贷计算' })
  // The label gives the current page and the number of pages, such as `1/3`. The test leaves the
  // total open and checks only which page is shown.
  await icons.getByLabel(/^1\/\d$/).waitFor()
  const { y } = (await icons.boundingBox())!
  // The finger moves 270 pixels to the left, 60 pixels below the upper edge of the icons, so the
  // swipe starts and ends on them.
  await app.swipe([330, y + 60], [60, y + 60])
  await icons.getByLabel(/^2\/\d$/).waitFor()
  await app.tap('整租')
  await app.at('rentList')
  expect(app.page.url()).toContain('zlfs=1')
})

test('advisers and brokers share a block, each tab with its own shops and its own list', async ({ app }) => {
  await app.open('/')
  await cardsOf(app, '置业顾问').first().click()
  await app.at('shopAdviserDetail')
  await app.tap('返回')
  await app.screen.getByRole('tab', { name: '经纪人' }).click()
  await cardsOf(app, '经纪人').first().click()
  await app.at('shopBrokerDetail')
  await app.tap('返回')
  await app.tap('全部经纪人')
  await app.at('shopBrokerList')
})

test('blocks that fail say so and come with a retry; a failed reload keeps what there was', async ({ app }) => {
  // The query limits the fault to the request for the blocks. The banner uses the same path and
  // still gets its answer.
  const blocks = { path: 'push/resources', query: { space_uid: ONE_BLOCK.space_uid } }
  // The fault is used up by the first request, so the retry below succeeds.
  await app.fault({ ...blocks, status: 500, times: 1 })
  await app.open('/', { settings: { ...ONE_BLOCK.settings, 'home_adverts.popup': 1 } })
  // The pop-up advert is shown, although the blocks have failed.
  await app.tap(/^关闭 \d+$/)
  await app.tap('刷新')
  await cardsOf(app, '推荐').first().waitFor()

  // This time there is no limit on the number of failures, and the cards are already on the page
  // when the reload fails.
  await app.fault({ ...blocks, message: '推送暂不可用' })
  await app.pullDown()
  await app.sees('推送暂不可用')
  expect(await cardsOf(app, '二手好房').count()).toBe(3)
})

test('after an outage one retry brings back the whole page, not the blocks alone', async ({ app }) => {
  const paths = ['push/resources', 'menu/gen', 'price/count']
  // Without `times` a fault stays in force until it is lifted with `times: 0`, so the page cannot
  // recover before the test allows it.
  for (const path of paths) await app.fault({ path, status: 502 })
  await app.open('/')
  await app.sees('加载出错了')
  for (const path of paths) await app.fault({ path, times: 0 })
  await app.tap('刷新')
  await app.screen.getByAltText('春风里 · 新品加推').waitFor()
  // The texts belong to different parts of the page, so a retry that repeated only one of the
  // failed requests would not bring them all back.
  for (const text of ['房贷计算', '澜江房价', '二手好房']) await app.sees(text)
})

test('a home page that was left while loading finishes loading when the user returns', async ({ app }) => {
  // A minute's delay keeps the page loading while the user leaves it. This one is lifted before
  // the return; that for the prices covers a single request and needs no lifting.
  await app.fault({ path: 'push/resources', delay: 60_000 })
  await app.fault({ path: 'price/count', delay: 60_000, times: 1 })
  await app.open('/')
  await app.tap('二手房')
  await app.at('saleList')
  await app.fault({ path: 'push/resources', times: 0 })
  await app.tap('返回')

  await app.screen.getByAltText('春风里 · 新品加推').waitFor()
  await app.sees('澜江房价')
  await cardsOf(app, '二手好房').first().waitFor()
  await cardsOf(app, '推荐').first().waitFor()
})

// Runs the same journey twice. The `space_uid` decides whether the banner or the blocks fail,
// while the other request succeeds, so each failure alone must be enough to cause a reload.
for (const [part, space_uid] of [
  ['banner', BANNER],
  ['blocks', ONE_BLOCK.space_uid],
] as const)
  test(`if the ${part} failed to load, the next return loads the page again`, async ({ app }) => {
    await app.fault({ path: 'push/resources', query: { space_uid }, message: '推送出错', times: 1 })
    await app.open('/', { settings: ONE_BLOCK.settings })
    await app.sees('推送出错')
    await app.tap('二手房')
    await app.at('saleList')
    await app.tap('返回')
    await app.screen.getByAltText('春风里 · 新品加推').waitFor()
    await cardsOf(app, '二手好房').first().waitFor()
    await cardsOf(app, '推荐').first().waitFor()
  })

test('a start without the site’s settings offers to try again', async ({ app }) => {
  await app.fault({ path: '/system_setting.json', status: 502 })
  await app.open('/')
  await app.sees('加载出错了')
  await app.fault({ path: '/system_setting.json', times: 0 })
  await app.tap('刷新')
  await app.sees('澜江房价')
  await app.sees('首页')
})

test('nothing jumps while the sections arrive one by one', async ({ app }) => {
  await app.fault({ path: 'plugins', delay: 300 })
  await app.fault({ path: 'price/count', delay: 1500 })
  await app.fault({ path: 'menu/gen', delay: 1200 })
  await app.fault({ path: 'push/resources', delay: 300 })
  // The banner has its own, longer delay on the path that the line above delays by 300 ms. The
  // sections therefore arrive spread over almost two seconds, which gives a late one the chance to
  // push others away.
  await app.fault({ path: 'push/resources', query: { space_uid: BANNER }, delay: 1800 })
  await app.open('/')
  await app.screen.getByAltText('春风里 · 新品加推').waitFor()
  await app.sees('澜江房价')
  await cardsOf(app, '推荐').first().waitFor()

  const shifted = await app.page.evaluate(() => {
    const observer = new PerformanceObserver(() => {})
    // `buffered` hands over the shifts that happened before the observer existed. `takeRecords`
    // fetches them at once, which is why the callback can stay empty.
    observer.observe({ type: 'layout-shift', buffered: true })
    return observer.takeRecords().reduce((sum, shift) => sum + shift.toJSON().value, 0)
  })
  expect(shifted).toBeLessThan(0.005)
})

test('the first screen costs less than 120 KB of script and style; the lists follow when idle', async ({ app }) => {
  // Lists the compressed size of each script and style sheet that the page has loaded so far. It
  // runs in the page, because the timing entries exist only there.
  const code = () =>
    app.page.evaluate(() =>
      (performance.getEntriesByType('resource') as PerformanceResourceTiming[])
        .filter(({ name }) => /\.(js|css)$/.test(name))
        .map(({ encodedBodySize }) => encodedBodySize),
    )

  await app.open('/')
  // Init scripts run before those of the page, but only from the next load on, hence the reload.
  // Work meant for idle time is collected in `window.idle` and does not start, so the sizes are
  // those of the first screen alone.
  await app.ownPage.addInitScript('window.idle = []; window.requestIdleCallback = (action) => idle.push(action)')
  await app.page.reload({ waitUntil: 'networkidle' })
  await cardsOf(app, '二手好房').first().waitFor()
  const sizes = await code()
  // The browser reports 0 for a file whose size it may not reveal, which would make the sum too
  // low. An empty list passes here, as `Math.min()` is then `Infinity`, but `reduce` without a
  // start value throws on it.
  expect(Math.min(...sizes), 'every file is counted').toBeGreaterThan(0)
  expect(sizes.reduce((sum, size) => sum + size)).toBeLessThan(120_000)

  await app.page.evaluate('idle.forEach((action) => action())')
  await expect.poll(async () => (await code()).length).toBeGreaterThan(sizes.length)
})

test('a tab that is tapped before its code has loaded opens with its content', async ({ app }) => {
  await app.open('/')
  let release = () => {}
  // The promise runs its function at once, so from here on `release` is the real resolver and no
  // longer the empty placeholder.
  const released = new Promise<void>((resolve) => (release = resolve))
  await app.page.route(/assets\/main-.*\.js/, async (route) => {
    await released
    await route.continue()
  })
  // The first opening may have fetched the file already. After the reload it is requested again,
  // and now waits in the route.
  await app.page.reload()
  await app.page.evaluate(() => {
    const { setTimeout } = window
    // Let the app wait for longer than half a second, because the test's machine may be busy.
    window.setTimeout = ((action: () => void, time?: number) =>
      setTimeout(action, time === 500 ? 20_000 : time)) as never
  })
  await openTab(app, '我的')
  await app.at('indexIndex')
  // Not awaited yet: the loop has to be watching before the code is released. It looks once per
  // frame until another page is shown, and returns what that page contains at that very moment.
  const firstFrame = app.page.evaluate(async () => {
    const shown = () => document.querySelector('.page[data-shown=true]')!
    while (shown().matches('[data-page=indexIndex]')) await new Promise(requestAnimationFrame)
    return shown().querySelector('[aria-label=主导航]')?.textContent
  })
  release()
  expect(await firstFrame).toContain('我的')
})

test('the pages of the tab bar are loaded before the user opens them', async ({ app }) => {
  // This function is sent to the browser as text, so it must not refer to variables of the test.
  const hasLoadedLastTab = () =>
    performance.getEntriesByType('resource').some(({ name }) => /assets\/main-.*\.js/.test(name))

  await app.open('/')
  await expect.poll(() => app.page.evaluate(hasLoadedLastTab)).toBe(true)
  await app.settled()
  // From now on no script can be fetched, so a tab opens only if its code is already there.
  await app.page.route(/\.js$/, (route) => route.abort())
  for (const tab of ['发现', '消息', '我的']) {
    await app.tap(tab)
    await app.screen.getByRole('button', { name: tab }).and(app.page.locator('[aria-current=page]')).waitFor()
  }
})
