/*
 * Checks a listing's gallery with its pictures, videos, panorama and live slide. Most tests open a
 * listing, choose a tab and tap the slide in sight, then look at the player, the preview or the
 * page that opens. The tabs serve as a sign of the player's state: they are expected again when a
 * video has closed. Playback is read from the video elements themselves, not from the controls
 * around them.
 */
import type { App } from '../../support/app'
import { benchTest, expect, test } from '../../support/journey'
import { button, shownGiven, shownQuery } from '../../support/steps'
import { openListing } from './steps'

/**
 * Gives one value per video on the page, so [true] means a single video that is playing, and an
 * empty list means that no player is open.
 */
const playing = (app: App) =>
  app.page.locator('video').evaluateAll((videos: HTMLVideoElement[]) => videos.map((video) => !video.paused))
/**
 * Slides out of sight are inert. Leaving them out keeps a label that several slides share from
 * matching more than one element.
 */
const inSight = (app: App, name: string) => app.screen.locator('.van-swipe-item:not([inert])').getByLabel(name)

test('the gallery starts at its pictures, previews the one that is tapped, and leads to the panorama', async ({
  app,
}) => {
  const sale = await openListing(app, 'sale', 'complete')
  const count = sale.tujis!.length
  await app.screen.getByRole('tab', { name: '图片', selected: true }).waitFor()
  await app.sees(`共${count}张`)
  // A swipe to the left leads to the next picture, so the preview below has to start at 2 and not
  // at 1.
  await app.swipe([320, 150], [60, 150])
  await app.still()
  await inSight(app, '查看图片').click()
  await app.sees(new RegExp(`^2 ?/ ?${count}$`))
  // The back key closes the preview only; the tabs of the same page are used right afterwards.
  await app.page.evaluate(() => window.phone!.pressBack())

  await app.tap('VR')
  await inSight(app, '查看全景').click()
  await app.at('housesPanoDetail')
  expect(shownQuery(app)).toEqual({ url: sale.code_vr, id: '1', type: 'sales' })
  expect(await shownGiven(app)).toEqual({ values: { title: `${sale.title}全景`, isByPortal: false } })
})

test('a video asks once before it plays without wifi, and closes when it pauses', async ({ app }) => {
  await openListing(app, 'sale', 'complete', { device: { network: 'cellular' } })
  await app.tap('视频')
  await inSight(app, '播放视频').click()
  await app.sees('当前网络为移动网络,是否继续播放？')
  await app.answer('取消')
  // The tab is in sight again, so the refusal has brought the gallery back without playing.
  await app.sees('VR')

  await inSight(app, '播放视频').click()
  await app.answer('确定')
  await expect.poll(() => playing(app)).toEqual([true])
  await app.page.locator('video').evaluate((video: HTMLVideoElement) => video.pause())
  await app.sees('VR')
  // The consent given above still holds: the video plays with no further question.
  await inSight(app, '播放视频').click()
  await expect.poll(() => playing(app)).toEqual([true])
})

test('a playing video continues while a failed part of the page is refetched', async ({ app }) => {
  // Makes one part of the page fail at first, so there is something left to refetch when the
  // connection returns.
  await app.fault({ path: 'sale/list', status: 502, times: 1 })
  await openListing(app, 'sale', 'complete')
  await app.settled()
  await app.tap('视频')
  await inSight(app, '播放视频').click()
  await expect.poll(() => playing(app)).toEqual([true])
  // A short video could end before the last check and would then count as paused, so it is made to
  // repeat.
  await app.page.locator('video').evaluate((video: HTMLVideoElement) => void (video.loop = true))
  await app.page.evaluate(() => dispatchEvent(new Event('online')))
  await expect.poll(() => app.requests('sale/list')).toHaveLength(2)
  await app.settled()
  expect(await playing(app)).toEqual([true])
})

test('a pause or a swipe does not end full screen; the back key does, and stays on the page', async ({ app }) => {
  await openListing(app, 'sale', 'complete')
  await app.tap('视频')
  await inSight(app, '播放视频').click()
  await expect.poll(() => playing(app)).toEqual([true])
  await app.page.locator('video').evaluate(async (video: HTMLVideoElement) => {
    // Listens before it acts, so an event that fires at once is not missed.
    const after = (event: string, action: () => unknown) =>
      new Promise((resolve) => {
        video.addEventListener(event, resolve)
        action()
      })
    video.loop = true
    // Full screen has to be reached before the pause, since the test is about a pause during full
    // screen.
    await after('fullscreenchange', () => video.requestFullscreen())
    await after('pause', () => video.pause())
  })
  await app.swipe([60, 400], [320, 400])
  await app.still()
  // Neither the pause nor the swipe has closed the player or ended full screen.
  expect(await app.page.locator('video:fullscreen').count()).toBe(1)

  await app.page.evaluate(() => window.phone!.pressBack())
  await app.sees('VR')
  await app.at('saleDetail')
})

test("a card's tap fetches the gallery's picture while the listing is on its way", async ({ app }) => {
  await app.open('/rent/list')
  const release = await app.hold({ path: 'rent/get' })
  // The wait starts before the click and is awaited only after it; started later, it could miss
  // the request.
  const fetched = app.page.waitForRequest(/w=750&h=500/)
  await app.screen.getByRole('article').first().click()
  const url = (await fetched).url()
  // The listing's answer is still held and the gallery has no picture yet, so the request must
  // have come from the tap on the card.
  expect(await app.screen.locator('.gallery img').count()).toBe(0)
  await release()
  // The address has to be identical, otherwise the picture fetched early would be of no use and
  // the browser would load another.
  expect(await inSight(app, '查看图片').locator('img').getAttribute('src')).toBe(url)
})

test('pictures alone have no tabs; a video that is hosted elsewhere opens in the web view', async ({ app }) => {
  await openListing(app, 'sale', 'onlyPictures')
  expect(await app.screen.getByRole('tab').count()).toBe(0)

  await openListing(app, 'sale', 'embedCodeOnly')
  await app.tap('播放视频')
  await app.at('webviewWebview')
  // Requires at least one ampersand that does not begin "&amp;", so an address taken over from the
  // markup with all its ampersands still escaped fails.
  expect(shownQuery(app).url).toMatch(/^http.*&(?!amp;)/)
})

benchTest('a live slide launches the mini program, if the site has one', async ({ app }) => {
  for (const appid of ['', 'wx-live']) {
    await app.open('/bench/gallery', { settings: { 'xcx_weixin.weixin_appid': appid } })
    await app.tap('直播')
    await button(app, '观看直播').click()
    if (!appid) await app.sees('请先配置小程序appid')
  }
  // Exactly one launch, with the id from the settings.
  await expect.poll(() => app.phoneCalls('share', 'launchMiniProgram')).toEqual([['wx-live']])
})
