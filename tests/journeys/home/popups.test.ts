/*
 * Checks the dialogs that open on the home page by themselves: the advert, the invitation to log
 * in and the coin rain. Each test switches on the ones it needs through the settings, then closes
 * them or moves between pages and checks whether they come back. Checks that a dialog is absent
 * come after the page has settled or the network is idle, because counting does not wait and would
 * succeed too early.
 */
import type { App } from '../../support/app'
import { expect, test } from '../../support/journey'
import { openTab, waitHalfAnHour } from '../../support/steps'
import { cardsOf, homeSettings, pushRequests } from './steps'

const POPUP = 'space_mi_1619681579'

/**
 * The number is `unknown` because the setting may arrive in different forms: the tests pass 3, 0
 * and an empty string.
 */
const advert = (close_number: unknown, close_type = 'down') => ({
  settings: {
    'home_adverts.popup': 1,
    'home_adverts.close_number': close_number,
    'home_adverts.close_type': close_type,
  },
})

const dialog = (app: App, name: string) => app.screen.getByRole('dialog', { name })

/** Opens another tab and returns: first to the same home page, and half an hour later to a new one. */
async function returnTwice(app: App) {
  for (const isNew of [false, true]) {
    await openTab(app, '新房')
    await app.at('housesList')
    if (isNew) await waitHalfAnHour(app)
    await openTab(app, '首页')
    await cardsOf(app, '推荐').first().waitFor()
    // A dialog or request that comes late still has to fall into this round, before the next one
    // leaves the page.
    await app.settled()
  }
}

test('the advert counts down, closes itself, and shows once in a run', async ({ app }) => {
  await app.open('/', advert(3))
  // The countdown may have moved on from 3 by the time the text is read, so any value up to the
  // first is accepted.
  await app.sees(/^关闭 [1-3]$/)
  await dialog(app, '广告').waitFor({ state: 'hidden' })
  await returnTwice(app)
  // Two returns, the second to a new page, must not add to the request of the first opening.
  expect(await pushRequests(app, POPUP)).toHaveLength(1)
})

test('an advert without a countdown stays open until it is closed, also while its page is open', async ({ app }) => {
  await app.open('/', advert(''))
  await app.sees('关闭 0')
  await app.screen.getByAltText('年末置业季').click()
  await app.at('housesList')
  await app.tap('返回')
  // Going back reaches the same page with its dialog still open, so the button can be tapped here.
  // It shows 0 from the start and yet does not close the advert.
  await app.tap('关闭 0')
  await dialog(app, '广告').waitFor({ state: 'hidden' })
  expect(await app.requests('push/resources/click')).toHaveLength(1)
})

test('an advert that was left open does not come back with its tab', async ({ app }) => {
  await app.open('/', advert(''))
  await app.screen.getByAltText('年末置业季').click()
  await app.at('housesList')
  // The tab bar is the difference from the test above: coming home this way drops the open advert,
  // whereas going back keeps it.
  await openTab(app, '首页')
  await app.at('indexIndex')
  await app.settled()
  expect(await dialog(app, '广告').count()).toBe(0)
})

test("the advert's close button can be an icon below it", async ({ app }) => {
  await app.open('/', advert(0, 'bottom'))
  await dialog(app, '广告').waitFor()
  // The dialog is already visible here, so a count of zero means that the numbered button is
  // really missing.
  expect(await app.text('关闭 0').count()).toBe(0)
  await app.tap('关闭')
  await dialog(app, '广告').waitFor({ state: 'hidden' })
})

const inviting = homeSettings({ login_open: 1 })

test('a visitor is invited to log in until they turn it down', async ({ app }) => {
  await app.open('/', { settings: inviting })
  await app.sees('登录澜江房产')
  await app.tap('注册登录')
  await app.at('mainLoginLogin')
  // The visitor leaves the login page without logging in. That does not count as turning the
  // invitation down, so it is still open below.
  await app.page.goBack()
  await app.at('indexIndex')

  // The position is measured from the upper left corner of the overlay. By default the click would
  // go to its centre, where the dialog may lie.
  await app.screen.locator('.van-overlay').click({ position: { x: 180, y: 760 } })
  await dialog(app, '登录邀请').waitFor({ state: 'hidden' })
  await returnTwice(app)
  await app.page.waitForLoadState('networkidle')
  expect(await dialog(app, '登录邀请').count()).toBe(0)
})

test('a logged-in user is not invited to log in', async ({ app }) => {
  await app.open('/', { settings: inviting, as: 'member' })
  await cardsOf(app, '推荐').first().waitFor()
  await app.page.waitForLoadState('networkidle')
  expect(await dialog(app, '登录邀请').count()).toBe(0)
})

test('the coin rain is shown on the home page if the plugin enables it, and its draw contains no project', async ({
  app,
}) => {
  await app.open('/', { as: 'member', settings: { 'plugin.coins.default': { show_on_home_page: '1' } } })
  // A normal click waits until its target stands still, which a falling coin does not. Dispatching
  // the event skips that wait.
  await app.screen.getByRole('button', { name: '红包', exact: true }).first().dispatchEvent('click')
  await app.sees('恭喜你抽到')
  // On a listing's page the body also names the listing. Here `activity_id` has to be its only
  // key.
  expect((await app.requests('plugin/coins/join/do')).map(({ body }) => Object.keys(body))).toEqual([['activity_id']])
})

test('the coin rain falls again when the user returns from another tab, but not from a page above', async ({ app }) => {
  await app.open('/', { settings: { 'plugin.coins.default': { show_on_home_page: '1' } } })
  const closeRain = async () => {
    await dialog(app, '红包雨').getByLabel('关闭').click()
    await dialog(app, '红包雨').waitFor({ state: 'detached' })
  }
  await closeRain()
  // Two ways back to the home page, by its tab and by the phone's back button, and the rain has to
  // start anew after each.
  for (const goHome of [() => openTab(app, '首页'), () => app.page.evaluate(() => window.phone.pressBack())]) {
    await openTab(app, '新房')
    await app.at('housesList')
    await goHome()
    await closeRain()
  }
  await app.tap('频道导航')
  await app.at('menusIndex')
  await app.tap('返回')
  await app.at('indexIndex')
  await app.settled()
  expect(await dialog(app, '红包雨').count()).toBe(0)
})

test('popups that open automatically are shown one after the other', async ({ app }) => {
  const coins = { 'plugin.coins.default': { show_on_home_page: '1' } }
  await app.open('/', { settings: { ...inviting, ...advert('').settings, ...coins } })
  const layers = app.screen.getByRole('dialog').filter({ visible: true })
  const seen: string[] = []
  // Each round waits for a dialog, notes its name and closes it with the back button, which makes
  // room for the next. Three rounds are needed for the three kinds switched on above.
  while (seen.length < 3) {
    await layers.first().waitFor()
    await app.settled()
    // The page has settled before this count, so a second dialog that opened on top of the first
    // would be noticed.
    expect(await layers.count()).toBe(1)
    const name = (await layers.getAttribute('aria-label'))!
    seen.push(name)
    await app.page.evaluate(() => window.phone!.pressBack())
    await dialog(app, name).waitFor({ state: 'hidden' })
  }
  // Both lists are sorted, because the test does not prescribe which dialog comes first.
  expect(seen.sort()).toEqual(['广告', '登录邀请', '红包雨'].sort())
})
