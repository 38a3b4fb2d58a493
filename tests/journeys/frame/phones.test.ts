import { cases } from '../../../portal/city/cases'
import { expect, test } from '../../support/journey'
import { posted } from '../../support/steps'
import { compose } from '../../support/typing'

test('zooming is only disabled on iPhones', async ({ app }) => {
  const viewport = () => app.page.locator('meta[name=viewport]').getAttribute('content')
  await app.open('/', { device: { system: 'iOS 17' } })
  expect(await viewport()).toContain('maximum-scale=1')
  await app.open('/')
  expect(await viewport()).not.toContain('maximum-scale')
})

test('the keyboard of an iPhone does not cover the field in which the user is typing', async ({ app }) => {
  const openKeyboard = () => app.page.setViewportSize({ width: 375, height: 476 })
  const device = { system: 'iOS 17' }

  await app.open('/main/rent/show', { as: 'agent', device })
  const phone = app.screen.getByLabel('联系电话')
  await phone.tap()
  await openKeyboard()
  await expect(phone).toBeInViewport({ ratio: 0.9 })

  await app.open(`/sale/detail?id=${cases.sale.complete}`, { device })
  await app.tap('预约看房')
  const code = app.screen.getByRole('dialog').getByLabel('验证码')
  await code.tap()
  await openKeyboard()
  await expect(code).toBeInViewport({ ratio: 0.9 })
})

test('the Enter that ends a pinyin word in WebKit sends nothing, and the next one sends all words', async ({ app }) => {
  await app.open(`/house/comment/detail?id=${cases.review.long}`, { as: 'member' })
  const box = app.screen.getByPlaceholder('发表你的观点吧')
  await box.fill('请问小学是哪一所，远不远？')
  await box.dispatchEvent('keydown', { key: 'Enter', keyCode: 229 })
  await app.settled()
  expect(await app.requests('comment/create')).toEqual([])
  await compose(app, '谢谢！')
  await box.press('Enter')
  await app.sees('你的评论将在审核通过后展示')
  expect(await posted(app, 'comment/create')).toMatchObject({ content: '请问小学是哪一所，远不远？谢谢！' })
})

test('the file chooser only accepts formats that the portal supports, so that iPhones convert HEIC pictures', async ({
  app,
}) => {
  await app.open('/main/xiaoqu/photosshow', { as: 'agent' })
  const [chooser] = await Promise.all([app.page.waitForEvent('filechooser'), app.tap('相册/拍照')])
  expect(await chooser.element().getAttribute('accept')).toBe('image/jpeg,image/png,image/gif,image/webp')
})

test('a web view that is too old for the app asks for its update', async ({ app }) => {
  await app.open('/')
  await app.ownPage.addInitScript(() => (CSS.supports = () => false))
  await app.page.reload()
  await app.sees('请更新后使用')
})

test('a button changes while it is pressed, but a picture that can be swiped does not', async ({ app }) => {
  const opacityWhilePressed = async (name: string) => {
    await app.named(name).hover()
    await app.page.mouse.down()
    const opacity = await app.named(name).evaluate((control) => getComputedStyle(control).opacity)
    await app.page.mouse.move(0, 0)
    await app.page.mouse.up()
    return Number(opacity)
  }

  await app.open(`/sale/detail?id=${cases.sale.complete}`)
  expect(await opacityWhilePressed('频道导航')).toBeLessThan(1)
  // An invisible button covers this text.
  expect(await opacityWhilePressed('询底价')).toBeLessThan(1)
  expect(await opacityWhilePressed('查看图片')).toBe(1)
})
