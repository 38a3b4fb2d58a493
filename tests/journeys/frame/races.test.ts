/*
 * Puts the app's navigation under pressure: two backs in quick succession, a reload, a page left
 * in the middle of a request, and code or settings that fail to load. The tests on backs and
 * reloads first build a stack of bench pages with `openAtDepth`, then compare the page on screen
 * or the browser's history with the expected depth.
 */
import type { App } from '../../support/app'
import { benchTest as test, expect } from '../../support/journey'
import { shownAddress } from '../../support/steps'
import { descend } from './steps'

const browserDepth = (app: App) => app.page.evaluate(() => history.state.depth)

async function openAtDepth(app: App, depth: number) {
  await app.open('/bench/runtime')
  await descend(app, depth)
  // The history entry can lag behind the page, so both must have settled before a test disturbs
  // them.
  await expect.poll(() => browserDepth(app)).toBe(depth)
  await app.still()
}

test('a double tap on the back button goes back one page', async ({ app }) => {
  await openAtDepth(app, 3)
  await app.screen.getByLabel('返回').click({ trial: true })
  await app.page.evaluate(async () => {
    const tap = () => document.elementFromPoint(20, 20)!.dispatchEvent(new MouseEvent('click', { bubbles: true }))
    tap()
    await new Promise((resolve) => setTimeout(resolve))
    // Moves the running animations to 150 ms, so that the second tap falls at a fixed moment of
    // the slide. From depth 3 the page must be 2, not 1.
    for (const slide of document.getAnimations()) slide.currentTime = 150
    tap()
  })
  await app.still()
  expect(await app.screen.innerText()).toContain('depth 2: load show hide show')
})

test("the browser's history matches the page stack after two quick backs", async ({ app }) => {
  await openAtDepth(app, 4)
  const position = () => app.page.evaluate<number>('navigation.currentEntry.index')
  const before = await position()
  await app.page.evaluate(async () => {
    window.phone!.pressBack()
    // Resolved promises run as microtasks, so the browser gets no chance to deliver a history
    // event between the two backs.
    for (let turn = 0; turn < 200; turn++) await Promise.resolve()
    window.phone!.pressBack()
  })
  await app.sees('depth 2: load show hide show')
  await expect.poll(position).toBe(before - 2)
})

test('a reload deep in the stack keeps the page, with home below; forward opens what back closed', async ({ app }) => {
  await openAtDepth(app, 4)
  await app.page.reload()
  await app.sees('depth 4: load show')
  // The page still calls itself depth 4, but the rebuilt stack holds only home and this page.
  await expect.poll(() => browserDepth(app)).toBe(1)
  await expect.poll(() => shownAddress(app)).toBe('/bench/runtime?depth=4')
  await app.page.evaluate(() => history.back())
  await app.at('indexIndex')
  await app.page.evaluate(() => history.forward())
  await app.sees('depth 4: load show')
})

test('a listing whose request was aborted by navigation loads when the user returns', async ({ app }) => {
  await app.open('/sale/list')
  const release = await app.hold({ path: 'sale/get' })
  await app.screen.getByText('元/㎡').first().click()
  await app.sees('数据请求中...')
  await app.tap('频道导航')
  await app.at('menusIndex')
  // The held response is let go after the user has left, so the listing must load anew on return.
  await release()
  await app.tap('返回')
  await app.screen.locator('#detailBase').waitFor()
})

test('a page whose code fails to load shows an error and can be retried', async ({ app }) => {
  await app.open('/bench/runtime')
  await app.sees('depth 1')
  await app.page.route(/assets\/webview-.*\.js/, (route) => route.abort())
  await app.page.evaluate((url) => window.phone!.tapPush({ url }), `${app.url}/pictures/panorama/1.html`)
  await app.sees('加载出错了')
  await app.screen.getByLabel('返回').waitFor()
  await app.page.unrouteAll()
  await app.tap('刷新')
  await app.screen.locator('iframe').waitFor()
  // Taking the expected error out of `app.errors` leaves the list empty afterwards.
  expect(app.errors.splice(0).join()).toContain('dynamically imported module')
})

test('without its settings the app opens all the same, and asks again at the next page', async ({ app }) => {
  await app.fault({ path: '/system_setting.json', status: 502 })
  await app.open('/bench/runtime', { settings: { 'control.ask_switch': '0' } })
  await app.sees('depth 1')
  await app.fault({ path: '/system_setting.json', times: 0 })
  // The switch is off in the settings that failed to load, so a 404 page here shows that they were
  // fetched again.
  await app.page.evaluate(() => window.phone!.tapPush({ url: '/ask/list' }))
  await app.at('commonError404')
})
