/*
 * Exercises the feed of the discover page: following, folding long texts, previews, linked
 * records, likes and videos. `openPosts` sets which tab comes first, and `post` then finds an
 * article by its position, on which the other locators build. Tests that need particular content
 * replace the answer of the list before the page loads it, and the follow tests compare the
 * buttons on the page with what the portal was asked to do.
 */
import { cases } from '../../../portal/city/cases'
import { accounts } from '../../../portal/city/users'
import type { App, OpenOptions } from '../../support/app'
import { answerWith } from '../../support/form'
import { expect, test } from '../../support/journey'

const { moment } = cases

/** Opens the discover page with the given tab first. */
const openPosts = (app: App, options?: OpenOptions, tab = 'quan') =>
  app.open('/aspect/list', { ...options, settings: { [`aspect.${tab}_sort`]: '0' } })

/**
 * Treats the id as a position: post 1 is `nth(0)`. This holds only while the feed lists its posts
 * from id 1 upwards without gaps.
 */
const post = (app: App, id: number) => app.screen.getByRole('article').nth(id - 1)
/**
 * The pattern matches both "关注" and "已关注", so the locator still finds the button after its state
 * has changed.
 */
const followButton = (app: App, id: number) => post(app, id).getByRole('button', { name: /关注/ })

test('following marks all posts of the author, also after a further page', async ({ app }) => {
  await openPosts(app, { as: 'member' })
  await followButton(app, moment.video).click()
  await app.text('关注成功', { exact: true }).waitFor()
  // The tab panel scrolls, not the window. Its end triggers the next page, and post 12 proves that
  // the page has arrived.
  await app.screen.getByRole('tabpanel').evaluate((feed) => feed.scrollTo(0, feed.scrollHeight))
  await post(app, 12).waitFor()
  expect(await followButton(app, moment.linksSale).textContent()).toBe('已关注')
  expect(await followButton(app, moment.linksRent).textContent()).toBe('关注')
  // Several buttons have changed, yet exactly one request may have been sent.
  expect(await app.requests('bookmark/toggle')).toMatchObject([{ body: { type: 'users', id: accounts.agent.id } }])

  // Clicking another post undoes the follow, which works only if that post took over the state
  // from the first click.
  await followButton(app, moment.sixLines).click()
  await app.sees('取消关注成功')
  expect(await followButton(app, moment.fivePictures).textContent()).toBe('关注')
})

test('a follow that is not granted changes nothing', async ({ app }) => {
  await openPosts(app, { as: 'member' })
  // Each fault is used up by one click. The first refuses with code 0, the second with code 1, and
  // they lead to different messages, but neither may leave the button on "已关注".
  await app.fault({
    path: 'bookmark/toggle',
    times: 1,
    status: 200,
    body: { status: 'success', code: 0, message: '操作太频繁', data: null },
  })
  await followButton(app, moment.video).click()
  await app.sees('操作太频繁')
  await app.fault({ path: 'bookmark/toggle', times: 1, code: 1, message: '该用户已注销' })
  await followButton(app, moment.video).click()
  await app.sees('关注失败，原因：该用户已注销')
  expect(await followButton(app, moment.video).textContent()).toBe('关注')
})

test('nobody follows themselves, and a visitor logs in first', async ({ app }) => {
  await openPosts(app, { as: 'adviser' })
  // Waits for somebody else's button first, because a count of 0 would also be true of a feed that
  // has not rendered yet.
  await followButton(app, moment.video).waitFor()
  expect(await followButton(app, moment.fivePictures).count()).toBe(0)
  await openPosts(app)
  await followButton(app, moment.fivePictures).click()
  await app.at('mainLoginLogin')
})

for (const width of [320, 375, 440])
  test(`a text folds after four lines on a screen of ${width}`, async ({ app }) => {
    // The id equals the number of lines, but `post` counts positions: `post(app, 1)` is the text
    // of four lines with id 4, and `post(app, 2)` the one of five.
    const lines = (count: number) => ({ id: count, tags_title: '动态', content: Array(count).fill('一行').join('\n') })
    await answerWith(app, 'moment/list', [lines(4), lines(5)], { query: { page: 1 } })
    await openPosts(app)
    await app.page.setViewportSize({ width, height: 800 })
    // The reload makes the page measure its texts at the new width from the start.
    await app.page.reload()
    await app.sees('全文')
    expect(await post(app, 1).getByText('全文').count()).toBe(0)

    const height = async (id: number) => (await post(app, id).getByRole('link').boundingBox())!.height
    // Folded, five lines take the height of four. Unfolded, they take 5 / 4 = 1.25 times as much,
    // so with lines of 24 pixels 96 would become 120. A precision of 0 tolerates less than half a
    // pixel.
    expect(await height(2)).toBeCloseTo(await height(1), 0)
    await app.tap('全文')
    expect(await height(2)).toBeCloseTo((await height(1)) * 1.25, 0)
    await app.tap('收起')
    await app.sees('全文')
  })

test('pictures open in the preview, linked records on their pages, and a post is liked', async ({ app }) => {
  await openPosts(app, { as: 'member' })
  await app.tap('点赞')
  await app.sees('亲，感谢您的参与')
  expect(await app.requests('like/create')).toMatchObject([
    { body: { type: 'adviser_trends', id: moment.fivePictures } },
  ])
  await app.tap('第2张图片')
  await app.sees('2 / 5')
  // The phone's back button has to close the preview, or the next tap would not reach the feed.
  await app.page.evaluate(() => window.phone!.pressBack())
  await app.tap('共5张')
  await app.at('aspectQuanDeail')

  const links = [
    [moment.linksFloorPlan, /室\d卫\d厅 建面约[\d.]+㎡\d+元\/㎡/, 'housesDoorDetail'],
    [moment.linksProject, /建面\d+-\d+㎡/, 'housesDetail'],
    [moment.linksSale, /室\d厅\d卫 [\d.]+㎡[\d.]+万/, 'saleDetail'],
    [moment.linksRent, /㎡\d+元\/月/, 'rentDetail'],
    [moment.linksCommunity, /售\d+套 租\d+套\d+元\/㎡/, 'saleXiaoquDetail'],
  ] as const
  for (const [id, text, route] of links) {
    // Each round first leaves the page that the previous step opened. In the first round that is
    // the page behind "共5张".
    await app.page.goBack()
    // The text of a post is a link as well, so the card of the linked record is the last one.
    const card = post(app, id).getByRole('link').last()
    await expect.poll(() => card.textContent()).toMatch(text)
    await card.click()
    await app.at(route)
  }
})

test('the video tab shows only videos, plays one at a time, and pauses when another page opens', async ({ app }) => {
  await openPosts(app, {}, 'video')
  const videos = app.page.locator('video')
  const playing = () => videos.evaluateAll((all: HTMLVideoElement[]) => all.slice(0, 2).map((each) => !each.paused))
  await post(app, 2).waitFor()
  // A video that reaches its end counts as paused. Looping rules that out, so a pause can only
  // come from the page.
  await videos.evaluateAll((all: HTMLVideoElement[]) => all.forEach((each) => (each.loop = true)))
  // Dispatch the click, because `click()` would scroll, which also stops a video.
  await post(app, 1).getByLabel('播放视频').dispatchEvent('click')
  await expect.poll(playing).toEqual([true, false])
  await post(app, 2).getByLabel('播放视频').dispatchEvent('click')
  await expect.poll(playing).toEqual([false, true])
  expect(await app.screen.textContent()).not.toMatch(/共5张|建面/)

  await post(app, 1).getByLabel('评论').dispatchEvent('click')
  await app.at('aspectQuanDeail')
  await expect.poll(playing).toEqual([false, false])
})
