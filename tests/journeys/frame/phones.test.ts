/*
 * Checks how pages behave when the phone itself changes: its keyboard, its screen size, its input
 * method or its web view. A keyboard or a fold is imitated by resizing the viewport, after which
 * the tests measure where a card, a field or a button has ended up. Tests of folding start with
 * `openFolded`, because the code that keeps the place loads late and would miss an earlier change.
 * Positions are polled, since the app corrects them some time after the resize.
 */
import { cases } from '../../../portal/city/cases'
import { chatCases } from '../../../portal/office/chats'
import type { App } from '../../support/app'
import { expect, test } from '../../support/journey'
import { posted } from '../../support/steps'
import { compose } from '../../support/typing'
import { input, openChat } from '../chat/steps'

const fold = (app: App) => app.page.setViewportSize({ width: 344, height: 882 })
const unfold = (app: App) => app.page.setViewportSize({ width: 690, height: 829 })

/** Opens a page on a folded phone, and waits for the code that keeps the place. It loads after the first page. */
async function openFolded(app: App, open: () => Promise<unknown>) {
  await open()
  // The browser lists the script among its resources once it has been fetched. Folding before that
  // would change the width with nothing there to keep the place.
  await app.page.waitForFunction(() =>
    performance.getEntriesByType('resource').some(({ name }) => name.includes('keep-place')),
  )
  await fold(app)
  await app.settled()
}

test('zooming is only disabled on iPhones', async ({ app }) => {
  const viewport = () => app.page.locator('meta[name=viewport]').getAttribute('content')
  await app.open('/', { device: { system: 'iOS 17' } })
  expect(await viewport()).toContain('maximum-scale=1')
  await app.open('/')
  expect(await viewport()).not.toContain('maximum-scale')
})

test('the keyboard of an iPhone does not cover the field in which the user is typing', async ({ app }) => {
  // Leaves 476 pixels of height above the keyboard, so a field in the lower part of the page would
  // be out of sight without scrolling.
  const openKeyboard = () => app.page.setViewportSize({ width: 375, height: 476 })
  const device = { system: 'iOS 17' }

  await app.open('/main/rent/show', { as: 'agent', device })
  const phone = app.screen.getByLabel('联系电话')
  await phone.tap()
  await openKeyboard()
  await expect(phone).toBeInViewport({ ratio: 0.9 })

  // Repeats the check in a dialog, where the field does not lie in the page itself.
  await app.open(`/sale/detail?id=${cases.sale.complete}`, { device })
  await app.tap('预约看房')
  const code = app.screen.getByRole('dialog').getByLabel('验证码')
  await code.tap()
  await openKeyboard()
  await expect(code).toBeInViewport({ ratio: 0.9 })
})

test('unfolding and folding the phone keeps the place in a list, on the page above it and in a tab', async ({
  app,
}) => {
  /** Scrolls the card in the middle of the screen to its very middle. Resolves to a function that checks its place. */
  const holdCard = async (selector: string) => {
    // A handle stays bound to this one element, whereas a locator could find a different card
    // after the list is drawn again.
    const card = await app.page.evaluateHandle(async (type) => {
      const shown = document.elementFromPoint(innerWidth / 2, innerHeight / 2)!.closest(type)!
      // The listener is added before the scrolling starts, and it captures, because the scroll
      // event of an inner element does not bubble up to the document.
      const scrolled = new Promise((resolve) =>
        document.addEventListener('scroll', resolve, { capture: true, once: true }),
      )
      shown.scrollIntoView({ block: 'center' })
      await scrolled
      return shown
    }, selector)
    // The distance between the middle of the card and that of the screen. A card of height 200 at
    // top 361 on a screen of height 882 gives 361 + 100 - 441 = 20, which is under the limit of
    // 100.
    const distance = () =>
      card.evaluate((box) => {
        const { top, height } = box.getBoundingClientRect()
        return Math.abs(top + height / 2 - innerHeight / 2)
      })
    return () => expect.poll(distance).toBeLessThan(100)
  }

  await openFolded(app, () => app.open('/sale/list'))
  // The first page came with the opening, so after the first scroll there must be 2 requests and
  // after the last one 5. One scroll may not fetch two pages.
  for (let page = 2; page <= 5; page++) {
    await app.scroll()
    await expect.poll(async () => (await app.requests('sale/list')).length).toBe(page)
    await app.settled()
  }
  await app.scroll(3000)
  await app.settled()
  const cardIsInMiddle = await holdCard('article')
  await unfold(app)
  await cardIsInMiddle()
  await fold(app)
  await cardIsInMiddle()

  // The middle of a screen of 344 by 882, which is where the held card must be, so its detail page
  // opens.
  await app.tapAt(172, 441)
  await app.at('saleDetail')
  await app.settled()
  await app.scroll(1200)
  await app.settled()
  const sectionIsInMiddle = await holdCard('.detail-section *')
  await unfold(app)
  await sectionIsInMiddle()
  // The phone was unfolded while the detail page covered the list, so the list has to correct its
  // place although it was not visible during the change.
  await app.page.goBack()
  await app.at('saleList')
  await cardIsInMiddle()

  // The scrolling area is the tab here and not the page, so the place has to be kept in an inner
  // scroller as well.
  await openFolded(app, () => app.open('/aspect/list', { settings: { 'aspect.news_sort': '0' } }))
  const tab = app.screen.getByRole('tabpanel')
  await tab.locator('article').first().waitFor()
  await tab.evaluate((area) => area.scrollTo(0, 1000))
  await app.settled()
  const newsIsInMiddle = await holdCard('article')
  await unfold(app)
  await newsIsInMiddle()
  await fold(app)
  await newsIsInMiddle()
})

test('unfolding the phone while typing keeps the field visible, and a message fits its field', async ({ app }) => {
  await openFolded(app, () => app.open('/main/rent/show', { as: 'agent' }))
  // The folded height less 300 pixels for a keyboard. The later size is the unfolded one less 350,
  // so the phone unfolds while the keyboard stays open.
  await app.page.setViewportSize({ width: 344, height: 582 })
  const phone = app.screen.getByLabel('联系电话')
  await phone.tap()
  await phone.evaluate((box) => box.scrollIntoView({ block: 'end' }))
  await app.page.setViewportSize({ width: 690, height: 479 })
  await expect(phone).toBeInViewport({ ratio: 0.9 })

  await openFolded(app, () => openChat(app, chatCases.withoutSession, { as: 'member' }))
  await input(app).fill('请问这套房子什么时候可以看？周六上午有空吗，我想带父母一起来看看，谢谢！')
  // The height of the text that does not fit in the field. Less than 2 pixels allows for rounding.
  const hiddenText = () => input(app).evaluate(({ scrollHeight, clientHeight }) => scrollHeight - clientHeight)
  await unfold(app)
  await expect.poll(hiddenText).toBeLessThan(2)
})

test('unfolding the phone keeps the floating buttons, and turning it for a full-screen video keeps the page', async ({
  app,
}) => {
  await openFolded(app, () => app.open(`/shop/broker/detail?id=${cases.shop.broker}`))
  const scrollTop = () => app.screen.locator('.page-scroller').evaluate((scroller) => scroller.scrollTop)
  const floatingButton = app.screen.locator('.page-corner > *')
  // Scrolling down to 250 hides the button, and going up to 150 brings it back. The argument is a
  // position, as the check for 150 below shows.
  await app.scroll(250)
  await expect(floatingButton).toBeHidden()
  await app.scroll(150)
  await expect(floatingButton).toBeVisible()

  // The folded size with its sides swapped, as when the phone is turned. Turning it back must
  // restore exactly 150.
  await app.page.setViewportSize({ width: 882, height: 344 })
  await app.still()
  await fold(app)
  await app.still()
  expect(await scrollTop()).toBe(150)

  await unfold(app)
  // Here the app itself moves the page down to keep the place. That must not count as scrolling by
  // the user, which would hide the button.
  await expect.poll(scrollTop).toBeGreaterThan(160)
  await app.still()
  await expect(floatingButton).toBeVisible()
})

test('the Enter that ends a pinyin word in WebKit sends nothing, and the next one sends all words', async ({ app }) => {
  await app.open(`/house/comment/detail?id=${cases.review.long}`, { as: 'member' })
  const box = app.screen.getByPlaceholder('发表你的观点吧')
  await box.fill('请问小学是哪一所，远不远？')
  // While an input method is composing, browsers report key code 229. The key is still called
  // Enter, so checking the name alone would send an unfinished comment.
  await box.dispatchEvent('keydown', { key: 'Enter', keyCode: 229 })
  await app.settled()
  expect(await app.requests('comment/create')).toEqual([])
  await compose(app, '谢谢！')
  await box.press('Enter')
  await app.sees('你的评论将在审核通过后展示')
  // The first words were neither sent nor lost: both parts arrive as one comment.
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
  // The script runs before the code of the app at the next load, so the reload is needed for it to
  // have an effect.
  await app.ownPage.addInitScript(() => (CSS.supports = () => false))
  await app.page.reload()
  await app.sees('请更新后使用')
})

test('a button changes while it is pressed, but a picture that can be swiped does not', async ({ app }) => {
  const opacityWhilePressed = async (name: string) => {
    await app.named(name).hover()
    await app.page.mouse.down()
    const opacity = await app.named(name).evaluate((control) => getComputedStyle(control).opacity)
    // The pointer leaves the control before the button is released, so that the press does not
    // become a click and open something.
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
