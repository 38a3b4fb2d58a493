/*
 * Checks how the app treats pages and markup that are not its own. In the browser a foreign
 * address is shown in a frame with its host named above it, while on a phone it is handed to the
 * `webView` plugin, in several cases only after a tap on the host. Tests with `isInstalled` must
 * set the plugin's answer before the tap that opens something, and then read the recorded calls.
 * The last tests cover markup in texts by users, scripts that are not part of the build, and the
 * app being framed itself.
 */
import { cases } from '../../../portal/city/cases'
import type { App } from '../../support/app'
import { answerChanged, answerWith } from '../../support/form'
import { expect, test } from '../../support/journey'
import { openArticle } from '../kit/steps'

/**
 * `URLSearchParams` encodes the address once, which reading the query undoes, so the page receives
 * exactly `url`.
 */
const webView = (url: string) => `/pages/webview?${new URLSearchParams({ url })}`

test('an address is decoded only when it is not yet a web address', async ({ app }) => {
  const panorama = `${app.url}/pictures/panorama/1.html`
  // The first address would lose its `%2B` if it were decoded again, and the second ends in a bare
  // `%`, on which decoding throws. The third is encoded as a whole and must be decoded exactly
  // once. A missing second entry means that the address is requested as given.
  for (const [given, requested = given] of [
    [`${panorama}?sig=x%2By`],
    [`${panorama}?off=50%`],
    [encodeURIComponent(`${panorama}?sig=x%2By`), `${panorama}?sig=x%2By`],
  ] as [string, string?][]) {
    await app.open(webView(given))
    expect(await app.screen.locator('iframe').getAttribute('src')).toBe(requested)
  }
})

test('on a phone a foreign page is never a frame of the app', async ({ app }) => {
  const markup = '<iframe src="https://v.example.com/1"></iframe><a href="https://example.com/a">公告</a>'
  await openArticle(app, markup, { device: { isInstalled: true } })
  // Must be set before the first tap, since the app acts on the plugin's answer.
  await app.page.evaluate(() => window.phone.answer('webView', 'open', 'success'))
  await app.tap('点击查看内嵌网页')
  await app.tap('公告')
  await expect
    .poll(() => app.phoneCalls('webView', 'open'))
    .toEqual([['https://v.example.com/1'], ['https://example.com/a']])
  // The link stays on the page, below the browser tab.
  await app.sees('v.example.com')

  // From here on the plugin fails. The app must then say so and keep the placeholder, and must not
  // fall back to a frame.
  await app.page.evaluate(() => window.phone.answer('webView', 'open', 'failure'))
  await app.tap('公告')
  await app.sees('无法打开该链接')
  await app.named('点击查看').waitFor()
  expect(await app.page.locator('iframe').count()).toBe(0)
})

// The third entry marks the addresses where the panorama needs a further tap on its host. Where it
// is left out, the panorama opens at once.
for (const [where, address, isByBroker] of [
  ["a project's gallery", `/house/detail?id=${cases.house.complete}`],
  ["a project's album", `/house/photo/detail?id=${cases.house.complete}&type=pano`],
  ["a listing's gallery", `/sale/detail?id=${cases.sale.complete}`, true],
  ["a community's album", '/house/photo/detail?id=1&object_type=community&type=pano', true],
] as const)
  test(`on a phone a panorama from ${where} opens ${isByBroker ? 'after a tap on its host' : 'at once'}`, async ({
    app,
  }) => {
    const panorama = { id: 1, type: 'pano', url: `${app.url}/pictures/panorama/1.html` }
    // Replaces the answer before the page is opened, so that the panorama is the only picture in
    // the list.
    await answerWith(app, 'community/photo/list', [panorama])
    await app.open(address, { device: { isInstalled: true } })
    await app.page.evaluate(() => window.phone.answer('webView', 'open', 'success'))
    await app.settled()
    const tab = app.screen.getByRole('tab', { name: 'VR', exact: true })
    // Not every one of these pages has this tab. `count` does not wait, so the page must have
    // settled before.
    if (await tab.count()) await tab.click()
    // Takes the button whose parent is not inert, because a gallery may also hold copies of it
    // that cannot be tapped.
    await app.screen.locator(':not([inert]) > [aria-label=查看全景]').click()
    if (isByBroker) {
      await app.sees('点击查看')
      // Nothing may have been opened while the host is merely shown.
      expect(await app.phoneCalls('webView', 'open')).toEqual([])
      await app.tap(new URL(app.url).host)
    }
    await expect.poll(() => app.phoneCalls('webView', 'open')).toHaveLength(1)
    // The page with the panorama must still be there below the browser tab.
    await app.screen.getByLabel('查看全景').first().waitFor()
  })

test('on a phone a panorama from a link opens only after a tap on the name of its host', async ({ app }) => {
  const address = `/house/pano/detail?url=${encodeURIComponent('https://vr.example.com/1')}`
  await app.open(address, { device: { isInstalled: true } })
  await app.page.evaluate(() => window.phone.answer('webView', 'open', 'success'))
  await app.sees('vr.example.com')
  expect(await app.phoneCalls('webView', 'open')).toEqual([])
  await app.tap('vr.example.com')
  await expect.poll(() => app.phoneCalls('webView', 'open')).toHaveLength(1)
  await app.at('indexIndex')
})

test('the host of an external page is shown completely, also if it is very long', async ({ app }) => {
  // The domain that decides who owns the page stands at the very end, after 16 + 12 × 6 = 88 other
  // characters, so a label cut off on the right would show a misleading name.
  const host = `www.tenvara.com.${'login.'.repeat(12)}example.com`
  await app.open('/com/error/404')
  // Answers for the invented host, so that the test needs no network.
  await app.page.route(`https://${host}/`, (route) => route.fulfill({ body: '' }))
  await app.open(webView(`https://${host}/`))
  const label = app.text(`网页由 ${host} 提供`)
  // The text would be wider than its box if a part of it were cut off or had to be scrolled to.
  expect(await label.evaluate((line) => line.scrollWidth <= line.clientWidth)).toBe(true)
  const [above, frame] = await Promise.all([label.boundingBox(), app.screen.locator('iframe').boundingBox()])
  // A label that wraps to several lines must push the frame down and not lie beneath it.
  expect(frame!.y).toBeGreaterThanOrEqual(above!.y + above!.height)
})

/**
 * The button's caption is expected to survive as plain text, which shows that the content was
 * rendered at all.
 */
const bait = `<p>南北通透</p><iframe src="https://example.com/login"></iframe>
  <button id="phone" data-value="object_type:sales,object_id:1">官方客服</button>`

for (const [author, address, write] of [
  ['a broker', '/sale/detail?id=1', (app: App) => answerChanged(app, 'sale/get?id=1', { content: bait })],
  ['an agency', '/shop/news/detail?id=1', (app: App) => answerChanged(app, 'news-company/get?id=1', { content: bait })],
  [
    'the author of a quoted text',
    '/main/notice/notice',
    (app: App) => answerWith(app, 'message/self', [{ id: 1, title: '点评', content: bait }]),
  ],
] as const)
  test(`text by ${author} cannot embed a page or a button`, async ({ app }) => {
    await write(app)
    await app.open(address, { as: 'member' })
    await app.sees('官方客服')
    // Counting nothing proves something only because the caption was seen before. An empty page
    // would pass as well.
    expect(await app.screen.locator('.tovrel').locator('iframe, button, [role=button]').count()).toBe(0)
  })

test("only the build's own scripts run", async ({ app }) => {
  await app.open('/com/error/404')
  // The script is served successfully, so only a refusal by the browser can keep it from running.
  await app.page.route('https://example.com/trap.js', (route) => route.fulfill({ body: 'window.trapped = true' }))
  // Resolves with the refused addresses after the third refusal, or with the assigned value as
  // soon as one trap has run.
  const refusals = await app.page.evaluate(
    () =>
      new Promise((resolve) => {
        // `push` returns the new length, so the comparison with 2 holds from the third refusal on.
        const refused: string[] = []
        addEventListener(
          'securitypolicyviolation',
          ({ blockedURI }) => refused.push(blockedURI) > 2 && resolve(refused),
        )
        // A script that runs assigns `trapped` and ends the wait with a single entry, which fails
        // the check for three.
        Object.defineProperty(window, 'trapped', {
          set(value) {
            resolve([value])
          },
        })
        // Three ways to run code, each of which must cause one refusal: an inline script, a script
        // from another host, and an inline event handler on a broken image.
        const traps = `<script>trapped = true</script><script src="https://example.com/trap.js"></script>
          <img src="data:," onerror="trapped = true">`
        // Scripts in a contextual fragment run when they are inserted, whereas those set through
        // `innerHTML` would stay inert and prove nothing.
        document.body.append(document.createRange().createContextualFragment(traps))
      }),
  )
  expect(refusals).toHaveLength(3)
})

test('the app does not start inside a frame', async ({ app }) => {
  await app.open('/com/error/404')
  // Starts listening before the frame is added, otherwise its navigation could be missed.
  const loaded = app.page.waitForEvent('framenavigated', (frame) => frame.url().endsWith('/sale/list'))
  await app.page.evaluate(() =>
    document.body.append(Object.assign(document.createElement('iframe'), { src: '/sale/list' })),
  )
  const frame = await loaded
  // An app that does start needs time to fill `#app`, so looking earlier would find it empty in
  // any case.
  await frame.waitForLoadState('networkidle')
  expect(await frame.locator('#app').innerHTML()).toBe('')
})
