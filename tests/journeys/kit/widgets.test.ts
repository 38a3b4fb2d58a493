/*
 * Checks the small building blocks that many pages share: pictures, popups, the tab strip, folding
 * sections and the page badge. Each test opens a page that contains the part and works it as a
 * user would. Positions, heights and request logs are mostly polled, because they change some time
 * after the tap that causes them.
 */
import { cases } from '../../../portal/city/cases'
import { expect, test } from '../../support/journey'
import { button, phoneAnswers } from '../../support/steps'

const PROJECT = `/house/detail?id=${cases.house.complete}`

test('a picture is requested in the size of its box, and only a long press saves it', async ({ app }) => {
  await app.open('/main/userinfo/set', {
    as: 'member',
    mouse: true,
    settings: { 'control_m.control_m_image_num': '0' },
  })
  // The answer has to be in place before the press, since the press itself triggers the call to
  // the phone.
  await phoneAnswers(app, 'media', 'saveToAlbum', null)
  await app.tap('关注公众号')
  const picture = app.screen.getByAltText('公众号二维码')
  await picture.click()
  expect(await app.phoneCalls('media', 'saveToAlbum')).toEqual([])
  // The mouse still rests on the picture after the click. The button goes down and is not
  // released, which makes this a long press.
  await app.page.mouse.down()
  await app.sees('保存成功')

  await app.open('/sale/list')
  expect(await app.screen.getByRole('article').locator('img').first().getAttribute('src')).toMatch(/\?w=248&h=172$/)
})

test('the pictures of reviews are small copies, and their preview shows the originals', async ({ app }) => {
  await app.open(`/house/comment?id=${cases.house.complete}`)
  const picture = app.screen.getByLabel('第1张图片').first()
  const copy = await picture.locator('img').getAttribute('src')
  expect(copy).toMatch(/\?w=\d+&h=\d+$/)
  await picture.click()
  const preview = app.page.locator('.van-image-preview img').first()
  // Cutting the query off the copy's address gives the original: "a.jpg?w=80&h=60" becomes
  // "a.jpg".
  await expect(preview).toHaveAttribute('src', copy!.replace(/\?.+/, ''))
})

test('a missing picture shows a placeholder text without a default picture, and an empty disclaimer is hidden', async ({
  app,
}) => {
  const settings = { 'other.house_default_thumb': '', 'page.house_disclaimer': '' }
  await app.open(`/house/detail?id=${cases.house.withoutPicture}`, { settings })
  await app.sees('图片不存在')
  // count() does not wait, so the page is unrolled before the absence is checked.
  await app.unroll()
  expect(await app.text('免责声明').count()).toBe(0)
})

test('a popup closes by its icon, its mask and the back key, and the page stays', async ({ app }) => {
  await app.open('/main/userinfo/set', { as: 'member' })
  // The three ways run on one page. The next round's tap on 关注公众号 finds its target only if the
  // page has outlived the previous closing.
  for (const close of [
    () => app.tap('关闭'),
    () => app.tapAt(10, 80),
    () => app.page.evaluate(() => window.phone!.pressBack()),
  ]) {
    await app.tap('关注公众号')
    await app.sees('长按保存图片')
    await close()
    await app.misses('长按保存图片')
  }
})

test('the tab strip centres a tapped tab', async ({ app }) => {
  const items = Array.from({ length: 12 }, (_, index) => ({ key: `k${index}`, title: `状态${index}` }))
  await app.open('/main/crm/list', { as: 'agent', settings: { 'category.intention': { title: '客户状态', items } } })
  await app.tap('状态3')
  // Distance between the middle of the selected tab and the middle of a screen 375 wide, which is
  // 187.5. A tab at x 150 with width 75 gives 0.
  const offCentre = async () => {
    const { x, width } = (await app.screen.getByRole('tab', { selected: true }).boundingBox())!
    return Math.abs(x + width / 2 - 375 / 2)
  }
  await expect.poll(offCentre).toBeLessThan(2)
})

test('a section folds back to its first height', async ({ app }) => {
  await app.open(PROJECT)
  await app.sees('免责声明')
  // The folded height is compared exactly at the end, so it must not be measured while the page is
  // still loading.
  await app.settled()
  const offers = app.screen.locator('#activity')
  const height = async () => (await offers.boundingBox())!.height
  await offers.scrollIntoViewIfNeeded()
  const folded = await height()
  await offers.getByLabel('展开').click()
  await expect.poll(height).toBeGreaterThan(folded)
  await offers.getByLabel('收起').click()
  await expect.poll(height).toBe(folded)
})

test('the page badge leads back to the first page', async ({ app }) => {
  await app.open('/sale/list')
  await app.screen.getByRole('article').first().waitFor()
  await app.scroll()
  await button(app, '返回顶部').locator('[data-icon]').click()
  await button(app, '返回顶部').waitFor({ state: 'detached' })
  // The log keeps the order of the requests: the first load, the page fetched by scrolling, and
  // page 1 again after the badge.
  await expect
    .poll(async () => (await app.requests('sale/list')).map(({ query }) => query.page))
    .toEqual(['1', '2', '1'])
})
