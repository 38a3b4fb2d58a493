/*
 * Walks through one project's album in the browser: the list with its tabs, the swipeable
 * pictures, videos played in place or on their own page, and panoramas in a frame. The small
 * helpers at the top read the screen by polling, so an assertion waits for the page to catch up.
 * Each test opens its own address, and steps within a test build on the picture that the previous
 * step left visible.
 */
import { cases } from '../../../portal/city/cases'
import type { App } from '../../support/app'
import { expect, test } from '../../support/journey'
import { button, openPages, phoneAnswers, shownQuery } from '../../support/steps'

const id = cases.house.complete
/**
 * Returns a polling matcher, not the texts. The caller must await the matcher, which reads the
 * tabs again until they fit or time runs out.
 */
const tabs = (app: App) => expect.poll(() => app.screen.getByRole('tab').allTextContents())
const groups = (app: App) => expect.poll(() => app.screen.locator('h2').allTextContents())
const caption = (app: App) => expect.poll(() => app.screen.locator('.caption').allTextContents())
/**
 * Slides out of view are inert, so this finds only the button of the visible picture.
 */
const inSight = (app: App) => app.screen.locator('.album-slide:not([inert])').getByRole('button')

/** Drags the picture horizontally; to the left if `pixels` is negative. */
async function drag(app: App, pixels: number) {
  // A swipe during a running transition would start from a slide that is still moving.
  await app.still()
  await app.swipe([190, 400], [190 + pixels, 400])
}

test('the album leads to the tapped picture and back; live streams show only under their tab', async ({ app }) => {
  await app.open(`/house/photo?id=${id}`)
  await tabs(app).toEqual(expect.arrayContaining(['配套图(0)', '直播(3)']))
  await groups(app).toEqual(['视频(2)', 'VR(3)', '效果图(2)', '实景图(2)', '样板间(4)'])

  // The index counts from 0, so this taps the third of the four pictures, which the caption
  // confirms as "3 / 4".
  await app.screen.locator('section', { hasText: '样板间' }).getByRole('button').nth(2).click()
  await app.at('housesPhotoDetail')
  await caption(app).toEqual([expect.stringContaining('3 / 4')])
  await tabs(app).toEqual(['视频(2)', 'VR(3)', '效果图(2)', '实景图(2)', '样板间(4)', '直播(3)'])
  await app.tap('全部相册')
  await app.at('housesPhotoList')
  // The detail page must not stay in the stack, or the back key would lead into it again.
  await expect.poll(() => openPages(app)).toEqual(['housesPhotoList'])

  await app.tap('直播(3)')
  await groups(app).toEqual(['直播(3)'])
  // The phone's answer is set up before the tap that asks for it.
  await phoneAnswers(app, 'share', 'launchMiniProgram', undefined)
  await app.tap('春风里工地开放日')
  await expect.poll(() => app.phoneCalls('share', 'launchMiniProgram')).toEqual([['wx-demo']])
  await app.tap('视频(2)')
  await groups(app).toEqual(['视频(2)'])
})

test('without the live streams the album still has its tabs', async ({ app }) => {
  await app.fault({ path: 'push/resources/inner', status: 500 })
  await app.open(`/house/photo?id=${id}`)
  await groups(app).toContain('效果图(2)')
})

test('a long swipe shows the next picture, also of the next type, and a share contains the visible one', async ({
  app,
}) => {
  await app.open(`/house/photo/detail?id=${id}&type=video`, { as: 'member' })
  await caption(app).toEqual(['春风里实景漫游1 / 2'])
  await tabs(app).toContain('VR(3)')
  await drag(app, 120)
  await app.sees('已经是第一张了，请向左滑查看更多')
  // 80 pixels are too short to turn the page, so the caption stays at 1 / 2; the 120 pixels below
  // are enough.
  await drag(app, -80)
  await caption(app).toEqual(['春风里实景漫游1 / 2'])
  await drag(app, -120)
  await caption(app).toEqual(['春风里区位解读2 / 2'])
  // The second of two videos is showing, so this swipe crosses into the next type and the count
  // starts again at 1 / 3.
  await drag(app, -120)
  await caption(app).toEqual(['A户型样板间1 / 3'])
  await drag(app, -120)
  await caption(app).toEqual(['B户型样板间2 / 3'])

  await app.tap('分享')
  await app.tap('微信好友')
  // The calls are searched as one JSON text, so the link is found however deeply it is nested. It
  // must name the type and picture reached by swiping, not the `type=video` of the opened address.
  await expect
    .poll(async () => JSON.stringify(await app.page.evaluate(() => window.phone!.calls)))
    .toContain(`/house/photo/detail?id=${id}&type=pano&photoid=12`)
})

test('a video plays in place until the next swipe; one hosted elsewhere opens its address', async ({ app }) => {
  await app.open(`/house/photo/detail?id=${id}&type=video&share_from=41`)
  await app.screen.getByRole('group', { name: '分享人' }).waitFor()
  // `count` does not wait. The sharer's group has to be there first, or 0 would only mean that the
  // page was still empty.
  expect(await button(app, '分享').count()).toBe(0)
  await inSight(app).click()
  await expect.poll(() => app.page.locator('video').evaluate((video: HTMLVideoElement) => video.paused)).toBe(false)
  await app.swipe([300, 240], [100, 240])
  await expect.poll(() => app.page.locator('video').count()).toBe(0)

  await inSight(app).click()
  await app.at('webviewWebview')
  expect(shownQuery(app)).toEqual({ url: `https://example.com/player?vid=${id}&auto=0` })
  await app.sees('春风里区位解读')
})

test('the mobile site gets the whole query of a panorama, each value intact', async ({ app }) => {
  // The address has its own `&`, `%2B`, `+` and `#`. Unescaped, it would be split at `&` and cut
  // at `#`; decoded once too often, `%2B` would turn into a plus.
  const query = { url: 'https://vr.example.com/a?x=1&sig=a%2B+b#top', id: '1' }
  const values = { title: 'A&B 户型' }
  await app.open(`/house/pano/detail?${new URLSearchParams(query)}`, { given: { values } })
  const address = new URL((await app.screen.locator('iframe').getAttribute('src'))!)
  expect(address.pathname).toBe('/house/pano/detail')
  // Comparing lists of pairs also catches a repeated, additional or reordered parameter, which an
  // object would hide.
  expect([...address.searchParams]).toEqual(Object.entries({ ...query, ...values }))
  await app.screen.frameLocator('iframe').getByText('左右拖动').waitFor()
})
