import { benchTest as test, expect } from '../../support/journey'

const WIDGETS = '/bench/kit/widgets'

test('a picture follows its address and its box, and tells a long press from a tap', async ({ app }) => {
  await app.open(WIDGETS, { mouse: true, settings: { 'control_m.control_m_image_num': '0' } })
  await app.sees('图片加载失败')
  const picture = app.screen.getByAltText('外景')
  await picture.hover()
  await app.page.mouse.down()
  await app.sees('长按')
  await app.page.mouse.up()
  expect(await picture.getAttribute('src')).toBe('/pictures/house/1.svg?w=200&h=150')
  await picture.click()
  await expect.poll(() => picture.getAttribute('src')).toBe('/pictures/house/2.svg?w=180&h=150')
})

test('without a default picture, a missing one says so; an empty disclaimer draws nothing', async ({ app }) => {
  await app.open(WIDGETS)
  await app.sees('免责声明：')
  await app.open(WIDGETS, { settings: { 'other.house_default_thumb': '', 'page.house_disclaimer': '' } })
  await app.sees('图片不存在')
  expect(await app.text('免责声明').count()).toBe(0)
})

test('a popup closes by its icon, its mask and the back key, and the page stays', async ({ app }) => {
  await app.open(WIDGETS)
  const ways = {
    right: () => app.tap('关闭'),
    bottom: () => app.tapAt(20, 20),
    center: () => app.page.evaluate(() => window.phone!.pressBack()),
  }
  for (const [position, close] of Object.entries(ways)) {
    await app.tap(position)
    await app.sees('活动规则')
    await close()
    await app.misses('活动规则')
    await app.sees('楼盘信息')
  }
})

test('the tab strip centres a tapped tab, and a section folds back to its first height', async ({ app }) => {
  await app.open(WIDGETS)
  await app.tap('点评')
  await app.sees('第3项')
  const middle = async () => {
    const { x, width } = (await app.screen.getByRole('tab', { selected: true }).boundingBox())!
    return Math.abs(x + width / 2 - 375 / 2)
  }
  await expect.poll(middle).toBeLessThan(2)

  const height = async () => (await app.screen.locator('.fold').boundingBox())?.height
  await app.tap('展开')
  await expect.poll(height).toBeGreaterThan(60)
  await app.tap('收起')
  await expect.poll(height).toBe(60)
})

test('the pager turns pages, the badge leads back, and failures can be retried', async ({ app }) => {
  await app.open('/bench/kit/states')
  const pages = () => app.screen.getByRole('navigation').getByRole('button', { name: /\d/ }).allInnerTexts()
  await app.tap('下一页')
  await expect.poll(pages).toEqual(['1', '4', '5', '6', '10'])
  await app.tap('返回顶部')
  await expect.poll(pages).toEqual(['1', '2', '10'])
  expect(await app.screen.getByLabel('返回顶部').count()).toBe(0)
  expect(await app.screen.getByLabel('上一页').isDisabled()).toBe(true)

  await app.tap('加载出错了，请点击加载...')
  await app.sees('再取一页')
  await app.tap('刷新')
  await app.sees('再取详情')
})
