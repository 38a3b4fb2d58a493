/*
 * Checks how the app shows articles whose text is HTML from outside. Each test opens an article
 * through `openArticle`, with either hostile markup or the ordinary sample `article`. The first
 * group makes sure that such markup runs no code, hides no text and covers no part of the app; the
 * second that media, links, phone buttons and forms inside an article work as parts of the app.
 */
import { expect, test } from '../../support/journey'
import { shownQuery, submitButton } from '../../support/steps'
import { article, openArticle, traps } from './steps'

test('an article full of traps shows its text and runs nothing', async ({ app }) => {
  await openArticle(app, traps)
  // The last words of the article: if they are visible, nothing before them has swallowed the
  // rest.
  await app.sees('结尾')
  await app.sees('图片加载失败')
  await app.tap('陷阱链接')

  expect(await app.page.evaluate(() => 'trapped' in window)).toBe(false)
  // Allow the app's own icon for a failed picture.
  const trap = ':is(script, iframe, svg:not(.svg-icon > svg), form, [href], [onerror], [onclick])'
  // Limited to the article's own container, since the app around it may well use such elements.
  expect(await app.screen.locator(`.tovrel ${trap}`).count()).toBe(0)
  // A position set by the markup could lift the text out of the flow and over other content.
  expect(await app.text('结尾').evaluate((text) => getComputedStyle(text).position)).toBe('static')
  await app.at('housesNewsDetail')
})

// Each flaw becomes a test of its own. The markup is put directly before the closing word, which
// is lost if the parser gives up or drops what follows.
for (const [flaw, markup] of [
  ['tags nested without end', '<i>'.repeat(600)],
  ['names that shadow those of the parser', '<form name="body"><input name="childNodes"></form><img name="body">'],
  [
    'parts of a page',
    '</body></html><frameset><frame src="/"></frameset><base href="//a.cn"><meta http-equiv=refresh content=0>',
  ],
] as const)
  test(`the text after ${flaw} still shows`, async ({ app }) => {
    await openArticle(app, `${markup}结尾`)
    await app.sees('结尾')
  })

test('markup in an article cannot cover the app around it', async ({ app }) => {
  // With these sizes the link would reach far beyond its line. If it covered the button below, the
  // tap would lead to `/main/index` and not to the list of news.
  await openArticle(
    app,
    '<a href="/main/index" style="padding:999px;border:999px solid red;font-size:99px;line-height:0">盖</a>尾',
  )
  await app.sees('尾')
  await app.tap('查看更多资讯')
  await app.at('housesNewsList')
})

test('a page of its own origin cannot reach the app, whether embedded or linked', async ({ app }) => {
  // The address shares the app's origin, where the browser by itself would let an embedded page
  // reach into the window around it.
  const own = `${app.url}/uploads/trap.html`
  await openArticle(app, `<iframe src="${own}"></iframe><a href="${own}">链接</a>`)
  // The `catch` lets the script go on when access is denied, so it writes its text in both cases.
  // Seeing that text proves that the script ran, and only then does the missing `trapped` mean
  // anything.
  const body = `<meta charset="utf-8"><script>try { top.trapped = true } catch {} document.write('已运行')</script>`
  await app.page.route(own, (route) => route.fulfill({ contentType: 'text/html', body }))
  const hasRun = () => app.screen.frameLocator('iframe').getByText('已运行').waitFor()

  // Reload, because the request for the frame is only replaced from now on.
  await app.page.reload()
  await hasRun()
  await app.tap('链接')
  await app.at('webviewWebview')
  // The linked page is shown in a frame as well, so the same locator finds it.
  await hasRun()
  expect(await app.page.evaluate(() => 'trapped' in window)).toBe(false)
})

test('media fit the page, and pictures open in the preview', async ({ app }) => {
  await openArticle(app, article)
  expect(await app.screen.locator('iframe').boundingBox()).toMatchObject({ width: 345, height: 194 })
  expect(await app.screen.locator('video').boundingBox()).toMatchObject({ width: 345, height: 225 })

  await app.screen.getByAltText('外景').waitFor()
  // This is the second picture of the article, and the preview counts the pictures together: it
  // opens at `2 / 2`.
  await app.screen.getByAltText('客厅').click()
  await app.sees('2 / 2')
  expect(await app.page.locator('.van-image-preview img').last().getAttribute('src')).toContain('room/3.svg?w=690')
})

test('links open in the app', async ({ app }) => {
  await openArticle(app, article)
  await app.tap('站内报道')
  await app.at('saleList')
  await app.page.goBack()
  await app.tap('官方公告')
  await app.at('webviewWebview')
  // The address has a query of its own, which must arrive complete as part of the `url` parameter.
  expect(shownQuery(app).url).toBe('https://example.com/a?b=1')
})

test('a phone button dials its listing, or tells that it is gone', async ({ app }) => {
  const settings = { 'control_m.control_m_phone_tips': '0', 'house_config.config_middle_phone': '0' }
  await openArticle(app, article, { as: 'member', settings })
  await app.tap('致电业主')
  await app.sees('房源已失效')
  await app.tap('致电售楼处')
  // Exactly one call is expected, so the tap on the button of the lost listing has not dialled
  // anything.
  await expect.poll(() => app.phoneCalls('dialler', 'call')).toEqual([['4000000000,8001']])
})

test('a form button opens its form, filled in for the user, as often as it is tapped', async ({ app }) => {
  await openArticle(app, article, { as: 'member' })
  // The first form comes twice in a row, because a form that was closed has to open again on the
  // next tap.
  for (const [button, title] of [
    ['我要看房', '预约看房'],
    ['我要看房', '预约看房'],
    ['关注小区', '订阅小区'],
  ] as const) {
    await app.tap(button)
    const popup = app.screen.getByRole('dialog', { name: title })
    const values = () =>
      popup.locator('input').evaluateAll((inputs: HTMLInputElement[]) => inputs.map(({ value }) => value))
    // Some field must already hold a mobile number of eleven digits beginning with 1. The user has
    // typed nothing.
    await expect.poll(values).toContainEqual(expect.stringMatching(/^1\d{10}$/))
    await popup.getByLabel('关闭').click()
    await popup.waitFor({ state: 'hidden' })
  }
})

test('a form from a text books its listing and closes; a refused one stays', async ({ app }) => {
  await openArticle(app, article, { as: 'member' })
  const popup = app.screen.getByRole('dialog', { name: '预约看房' })
  await app.fault({ path: 'appointment/create', times: 1, code: 4000, message: '名额已满', data: '名额已满' })
  await app.tap('我要看房')
  await submitButton(app, popup).click()
  await app.sees('名额已满')
  // Submitted again without another tap on the button in the article, which works only if the
  // refused form has stayed open.
  await submitButton(app, popup).click()
  await app.sees('提交成功')
  await popup.waitFor({ state: 'hidden' })
  // Index 1 is the second attempt, the one that was accepted. It has to name the listing given in
  // the article.
  expect((await app.requests('appointment/create'))[1]).toMatchObject({
    body: { object_type: 'sales', object_id: '1' },
  })
})

test('the card for land news subscribes once, and closes also if the user has subscribed already', async ({ app }) => {
  await openArticle(app, article, { as: 'member' })
  // The steps are the same in both rounds. The second finds the subscription made by the first,
  // and the card has to close after either answer.
  for (const answer of ['订阅成功！', '您已订阅，请勿重复订阅']) {
    await app.tap('土地快讯')
    await app.tap('立即订阅')
    await app.sees(answer)
    await app.misses('一键订阅土地数据')
  }
})
