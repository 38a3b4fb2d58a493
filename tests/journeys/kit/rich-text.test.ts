import { benchTest as test, expect } from '../../support/journey'

const ARTICLE = '/bench/kit/article'

test('an article full of traps shows its text and runs nothing', async ({ app }) => {
  await app.open(`${ARTICLE}?traps=1`)
  await app.sees('结尾')
  await app.sees('图片加载失败')
  await app.tap('陷阱链接')

  expect(await app.page.evaluate(() => 'trapped' in window)).toBe(false)
  expect(await app.screen.locator('.tovrel :is(script, iframe, svg, form, [href], [onerror], [onclick])').count()).toBe(
    0,
  )
  expect(await app.text('结尾').evaluate((text) => getComputedStyle(text).position)).toBe('static')
  expect(app.page.url()).toContain(ARTICLE)
})

test('media fit the page, pictures open in the preview, and new content replaces the old', async ({ app }) => {
  await app.open(ARTICLE)
  expect(await app.screen.locator('iframe').boundingBox()).toMatchObject({ width: 345, height: 194 })
  expect(await app.screen.locator('video').boundingBox()).toMatchObject({ width: 345, height: 225 })

  await app.screen.getByAltText('外景').waitFor()
  await app.screen.getByAltText('客厅').click()
  await app.sees('2 / 2')
  expect(await app.page.locator('.van-image-preview img').last().getAttribute('src')).toContain('room/3.svg?w=690')
  await app.page.evaluate(() => window.phone!.pressBack())

  await app.tap('清空')
  await app.sees('暂无内容')
  await app.misses('近地铁')
})

test('links open in the app', async ({ app }) => {
  await app.open(ARTICLE)
  await app.tap('站内报道')
  await app.sees('楼盘信息')
  await app.page.goBack()
  await app.tap('官方公告')
  await app.at('webviewWebview')
  expect(new URL(app.page.url()).searchParams.get('url')).toBe('https://example.com/a?b=1')
})

test('a phone button dials its listing, or tells that it is gone', async ({ app }) => {
  const settings = { 'control_m.control_m_phone_tips': '0', 'house_config.config_middle_phone': '0' }
  await app.open(ARTICLE, { as: 'member', settings })
  await app.tap('致电业主')
  await app.sees('房源已失效')
  await app.tap('致电售楼处')
  await expect.poll(() => app.phoneCalls('dialler', 'call')).toEqual([['4000000000,8001']])
})

test('a form button opens its form, filled in for the user, as often as it is tapped', async ({ app }) => {
  await app.open(ARTICLE, { as: 'member' })
  for (const [button, title] of [
    ['我要看房', '预约看房'],
    ['我要看房', '预约看房'],
    ['关注小区', '订阅小区'],
  ] as const) {
    await app.tap(button)
    const popup = app.screen.getByRole('dialog', { name: title })
    const values = () =>
      popup.locator('input').evaluateAll((inputs: HTMLInputElement[]) => inputs.map(({ value }) => value))
    await expect.poll(values).toContainEqual(expect.stringMatching(/^1\d{10}$/))
    await popup.getByLabel('关闭').click()
    await popup.waitFor({ state: 'hidden' })
  }
})

test('the land card subscribes once and closes either way', async ({ app }) => {
  await app.open(ARTICLE, { as: 'member' })
  for (const answer of ['订阅成功！', '您已订阅，请勿重复订阅']) {
    await app.tap('土地快讯')
    await app.tap('立即订阅')
    await app.sees(answer)
    await app.misses('一键订阅土地数据')
  }
})
