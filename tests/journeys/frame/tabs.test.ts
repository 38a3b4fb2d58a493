/*
 * Switches between the tabs of the main navigation and checks which pages stay open, where they
 * are scrolled and when they fetch data again. Pages are told apart by their scroll offset: a kept
 * page returns where it was, a new one starts at 0. Other tests compare the list of open pages or
 * count requests, because a page that is hidden or refetched too often cannot be seen on the
 * screen.
 */
import type { App } from '../../support/app'
import { answerWith } from '../../support/form'
import { expect, test } from '../../support/journey'
import { logInByCode, lookAwayForLong, openPages, openTab, waitHalfAnHour } from '../../support/steps'

const scrollTop = (app: App) => app.screen.locator('.page-scroller').evaluate((scroller) => scroller.scrollTop)

const pressBack = (app: App) => app.page.evaluate(() => window.phone.pressBack())

test('a tab comes back at once, where it was left, and then gets current data', async ({ app }) => {
  const [first, ...others] = await app.read<{ title: string }[]>('houses/list')
  await app.open('/')
  await app.settled()
  await app.scroll(900)
  await openTab(app, '新房')
  await app.sees(first!.title)
  await app.settled()
  await app.scroll(300)

  // The new title is held back until `release`, which separates two steps that would otherwise
  // blend: first the old row is shown at once, then the answer replaces it.
  await answerWith(app, 'houses/list', [{ ...first, title: '更名花园' }, ...others], { hold: true })
  await pressBack(app)
  await app.at('indexIndex')
  expect(await scrollTop(app)).toBe(900)
  await openTab(app, '新房')
  await app.at('housesList')
  expect(await scrollTop(app)).toBe(300)
  const titles = app.screen.getByRole('article').first().getByRole('heading')
  // The request is still unanswered here, so this title can only come from the page that was kept.
  await expect.poll(() => titles.textContent()).toContain(first!.title)
  await app.control('release', { path: 'houses/list' })
  await expect.poll(() => titles.textContent()).toContain('更名花园')
  // Replacing the rows must not move the list.
  expect(await scrollTop(app)).toBe(300)

  await openTab(app, '首页')
  await waitHalfAnHour(app)
  await openTab(app, '新房')
  await app.at('housesList')
  // The list was left at 300, so 0 shows that the wait made the tab open anew instead of coming
  // back.
  expect(await scrollTop(app)).toBe(0)
})

test('after a night in the background, a tab opens anew on the next change of tab, unless it was pulled down', async ({
  app,
}) => {
  await app.open('/')
  // Both rounds begin on the home page, as the first one ends there. They differ only in the
  // pull-down, so the last check gives 0 without it and 600 with it.
  for (const isPulledDown of [false, true]) {
    await app.settled()
    await app.scroll(900)
    await lookAwayForLong(app)
    await app.settled()
    // Coming back to the app must not move the page that the user is looking at; only the next
    // change of tab may replace it.
    expect(await scrollTop(app)).toBe(900)

    if (isPulledDown) {
      await app.pullDown()
      await app.settled()
      await app.scroll(600)
    }
    await openTab(app, '新房')
    await app.at('housesList')
    await openTab(app, '首页')
    await app.at('indexIndex')
    expect(await scrollTop(app)).toBe(isPulledDown ? 600 : 0)
  }
})

test('a search keeps the home page as it was left', async ({ app }) => {
  await app.open('/')
  await app.settled()
  await app.scroll(900)
  // Both ways home start from the search results and must uncover the same page, still at 900.
  for (const goHome of [() => pressBack(app), () => openTab(app, '首页')]) {
    await app.screen.getByRole('textbox').fill('滨江')
    await app.tap('搜索')
    await app.at('housesList')
    await goHome()
    await app.at('indexIndex')
    expect(await scrollTop(app)).toBe(900)
  }
})

test('neither the home page nor a tab with search results shows a back button for a moment', async ({ app }) => {
  await app.open('/')
  await app.screen.getByRole('navigation', { name: '主导航' }).waitFor()
  // The observer leaves a lasting mark on the body, so a button that is there for only a moment is
  // noticed too. Setting the mark does not trigger the observer again, as it watches added and
  // removed nodes but not attributes.
  await app.page.evaluate(() => {
    const note = () => document.querySelector('[aria-label=返回]') && document.body.setAttribute('data-has-shown', '')
    new MutationObserver(note).observe(document.body, { childList: true, subtree: true })
  })
  const input = app.screen.getByRole('textbox')
  await input.click()
  await input.fill('花园')
  await app.tap('搜索')
  await app.at('housesList')
  await app.still()
  expect(await app.page.locator('[data-has-shown]').count()).toBe(0)
})

test('several searches on the page of a tab keep only its last page', async ({ app }) => {
  await app.open('/')
  for (const _visit of ['first', 'second']) {
    // The first button with this name is part of the search bar, which appears earlier.
    await app.screen.locator('main').getByRole('button', { name: '新房', exact: true }).nth(1).click()
    await app.at('housesList')
    await app.screen.getByRole('textbox').click()
    await app.tap('当前')
    await app.page.getByRole('dialog').getByRole('button', { name: '二手房', exact: true }).click()
    await app.screen.getByRole('textbox').fill('滨江')
    await app.tap('搜索')
    await app.at('saleList')
    // The second round has to end with the same three pages as the first; a leftover of the
    // earlier search would make the list longer.
    expect(await openPages(app)).toEqual(['indexIndex', 'housesList', 'saleList'])
    // One step back leads from the results straight to the home page, without a stop at the list
    // from which the search started.
    await pressBack(app)
    await app.at('indexIndex')
  }
})

test('after several short visits on a slow line, a tab refetches its rows only once', async ({ app }) => {
  await app.open('/house/list')
  await app.settled()
  await app.fault({ path: 'houses/list', delay: 300 })
  for (let visit = 1; visit <= 3; visit++) {
    await openTab(app, '首页')
    await app.at('indexIndex')
    await openTab(app, '新房')
    await app.at('housesList')
    // The first load counts as one and each return adds one, so the visits give 2, 3 and 4
    // requests.
    await expect.poll(() => app.requests('houses/list')).toHaveLength(1 + visit)
  }
  await app.settled()
  // With answers delayed by 300 ms, a repeated fetch could follow late, so the total is checked
  // again after everything has settled.
  expect(await app.requests('houses/list')).toHaveLength(4)
})

test('a list with a query is closed when the user opens a tab', async ({ app }) => {
  await app.open('/house/list?region=1')
  await openTab(app, '首页')
  await app.at('indexIndex')
  // The same list without its query would stay open as a tab; with a query it has to go.
  expect(await openPages(app)).toEqual(['indexIndex'])
})

test('a change of user closes the hidden tabs', async ({ app }) => {
  await app.open('/main/index', { as: 'agent' })
  await app.sees('林晓')
  await openTab(app, '消息')
  await app.at('imList')
  await openTab(app, '首页')
  await app.at('indexIndex')
  await app.settled()
  expect(await openPages(app)).toEqual(['mainIndex', 'imList', 'indexIndex'])

  // The session ends while the home page is visible, which a visitor may also see.
  await app.control('expire', { renew: false })
  // No tab is tapped after the session has ended: the event alone must lead to the hidden pages
  // being closed.
  await app.page.evaluate(() => dispatchEvent(new Event('online')))
  await expect.poll(() => openPages(app)).toEqual(['indexIndex'])
  // The whole markup is searched, since a hidden page could keep the former user's name without
  // showing it.
  expect(await app.page.content()).not.toContain('林晓')

  await openTab(app, '我的')
  await app.tap('登录/注册')
  await logInByCode(app, '13800000001')
  await app.at('mainIndex')
  expect(await openPages(app)).toEqual(['mainIndex'])
})
