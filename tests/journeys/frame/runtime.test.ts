/*
 * Drives the bench page, which prints its depth and the events it has received, through a stack of
 * pages. The tests open it, usually descend by opening it from itself, then go back, swipe,
 * relaunch or pull down. They compare the printed text with the address, because the app's stack
 * and the browser's history have to move together.
 */
import { benchTest as test, expect } from '../../support/journey'
import { openPages, shownAddress } from '../../support/steps'
import { descend } from './steps'

test('ten pages deep, the first keeps its state and scroll position', async ({ app }) => {
  await app.open('/bench/runtime')
  await app.screen.getByLabel('note').fill('kept')
  await app.scroll(700)
  await descend(app, 10)
  expect(shownAddress(app)).toBe('/bench/runtime?depth=10')

  await app.tap('back two')
  await app.sees('depth 8: load show hide marked')
  await expect.poll(() => shownAddress(app)).toBe('/bench/runtime?depth=8')
  // Seven steps back from depth 8 lead to depth 1 in a single jump, past pages that are never
  // shown on the way.
  await app.page.evaluate(() => history.go(-7))

  await app.sees('depth 1: load show hide show')
  // The typed note and the scroll offset are in no address, so they survive only if the first page
  // itself was kept.
  expect(await app.screen.getByLabel('note').inputValue()).toBe('kept')
  expect(await app.screen.locator('main').evaluate((main) => main.scrollTop)).toBe(700)
})

test('the title bar, the back key, the browser and the edge swipe all go back one page', async ({ app }) => {
  await app.open('/bench/runtime')
  await descend(app, 5)
  // Each way is used once, so the four lead from depth 5 to depths 4, 3, 2 and 1.
  const ways = [
    () => app.tap('返回'),
    () => app.page.evaluate(() => window.phone!.pressBack()),
    () => app.page.evaluate(() => history.back()),
    () => app.swipe([4, 400], [260, 400]),
  ]
  for (const [index, goBack] of ways.entries()) {
    await app.still()
    await goBack()
    await app.sees(`depth ${4 - index}: load show hide show`)
    // The first page was opened without a query, so the last way, with index 3, has to end at the
    // bare address.
    await expect.poll(() => shownAddress(app)).toBe(index < 3 ? `/bench/runtime?depth=${4 - index}` : '/bench/runtime')
  }

  await app.tap('返回')
  await app.at('indexIndex')
})

test('during a swipe from the edge, the page below comes back a quarter as fast', async ({ app }) => {
  await app.open('/bench/runtime')
  await descend(app, 2)
  await app.still()
  for (const x of [4, 60, 204])
    await app.devTools.send('Input.dispatchTouchEvent', {
      type: x === 4 ? 'touchStart' : 'touchMove',
      touchPoints: [{ x, y: 400 }],
    })
  const places = () =>
    app.page.locator('.page').evaluateAll((pages) => pages.map((page) => page.getBoundingClientRect().x))
  // The finger moves from 4 to 204, so the top page is at 200. The page below starts a quarter of
  // the 375 pixel width to the left and has moved 200 / 4 = 50, which puts it at -43.75.
  await expect.poll(places).toEqual([-375 / 4 + 50, 200])
  await app.devTools.send('Input.dispatchTouchEvent', { type: 'touchCancel', touchPoints: [] })
})

test('a relaunch leaves one page, in the app and in the browser', async ({ app }) => {
  await app.open('/bench/runtime')
  await descend(app, 3)
  await app.tap('relaunch')
  await app.at('menusIndex')
  // The history entry must be back at depth 0; a correct address alone would not show that the
  // older entries no longer count.
  await expect
    .poll(() => app.page.evaluate(() => [history.state.depth, location.pathname]))
    .toEqual([0, '/pages/menus'])
  expect(await openPages(app)).toHaveLength(1)
})

test('a page gets events for a pull-to-refresh and for its end', async ({ app }) => {
  await app.open('/bench/runtime')
  await app.sees('depth 1')
  await app.pullDown()
  await app.sees('show pulled')
  await app.still()
  await app.scroll()
  await app.sees(/pulled bottom$/)
})

test('going back closes a sheet before the page, and a masked toast blocks taps after the loading overlay', async ({
  app,
}) => {
  await app.open('/bench/runtime')
  await app.tap('sheet')
  await app.tap('two')
  // The sheet reports the position of the choice from zero, so the second option gives 1.
  await app.sees('chose 1')
  await app.tap('sheet')
  await app.sees('one')
  // The browser's back step is used up by the sheet, which reports no choice, and the address of
  // the page stays.
  await app.page.evaluate(() => history.back())
  await app.sees('chose undefined')
  await expect.poll(() => shownAddress(app)).toBe('/bench/runtime')

  await app.tap('masked toast')
  await app.sees('done')
  // Playwright's click waits until the element can receive it, so a rejection after one second
  // means that something still covers the button.
  await expect(app.text('deeper').click({ timeout: 1000 })).rejects.toThrow()
})

test('a page for another account type offers to switch users, and cancelling keeps the current page', async ({
  app,
}) => {
  await app.open('/bench/runtime', { as: 'member' })
  await app.tap('clients')
  await app.sees('当前登录用户不可访问该页面，是否切换用户？')
  await app.answer('取消')
  // The end of the pattern matters: a `hide` after `show` would mean that the page had been left
  // in spite of the cancelled question.
  await app.sees(/depth 1: load show$/)
  await app.tap('clients')
  await app.answer('确定')
  await app.at('mainLoginLogin')
})
