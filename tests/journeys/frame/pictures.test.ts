/*
 * Checks when pictures load, and what becomes of them when a page closes or the connection is
 * lost. `openList` supplies a long list whose last picture is new to the browser, and
 * `loadedAfterScroll` scrolls and looks at once. The tests wait for the page to settle between two
 * scrolls, because that is when the pictures ahead are expected to load.
 */
import type { Locator } from '@playwright/test'
import type { App } from '../../support/app'
import { expect, test } from '../../support/journey'

/** Opens a list of 30 cards in one page. Resolves to the picture of its last card. */
async function openList(app: App): Promise<Locator> {
  const answer = await app.ask<{ thumb: string }[]>('sale/list?p=30')
  // Change the address of the last picture, because the browser may still have the picture from an earlier journey.
  answer.data.at(-1)!.thumb += '?unseen'
  // The answer claims to be the last page, so scrolling fetches no further cards and the thirtieth
  // stays the last.
  await app.fault({ path: 'sale/list', body: { ...answer, meta: { current_page: 1, last_page: 1 } } })
  await app.open('/sale/list')
  await app.screen.getByRole('article').nth(29).waitFor({ state: 'attached' })
  await app.settled()
  return app.screen.getByRole('article').last().locator('img').first()
}

/** Scrolls, and resolves to the states of the pictures that are visible at this moment: true is loaded. */
const loadedAfterScroll = (scroller: Locator, by: ScrollToOptions) =>
  scroller.evaluate((box, way) => {
    // Scrolling and looking happen in one call, which leaves no time for a picture to load in
    // between. The result is [true] if the visible pictures were ready, has a false in it if one
    // was not, and is empty if none is visible, which also fails the test.
    box.scrollBy(way)
    const area = box.getBoundingClientRect()
    const visible = [...box.querySelectorAll('img')].filter((picture) => {
      const { top, bottom, left, right } = picture.getBoundingClientRect()
      return top < area.bottom && bottom > area.top && left < area.right && right > area.left
    })
    return [...new Set(visible.map((picture) => picture.complete))]
  }, by)

test('pictures have loaded when the user scrolls to them, and those far below wait', async ({ app }) => {
  const lastPicture = await openList(app)
  expect(await lastPicture.evaluate((picture: HTMLImageElement) => picture.complete)).toBe(false)
  for (const _ of ['one screen', 'two screens']) {
    expect(await loadedAfterScroll(app.screen.locator('.page-scroller'), { top: 700 })).toEqual([true])
    await app.settled()
  }
})

test('pictures beyond the edge of a strip have loaded when the user scrolls sideways', async ({ app }) => {
  await app.open('/')
  await app.settled()
  await app.scroll(1500)
  await app.settled()
  const strip = app.screen.locator('.strip:has(img)')
  for (const _ of ['to the middle', 'to the end']) {
    // The strip moves sideways, so pictures outside its left and right edges must be ready too.
    expect(await loadedAfterScroll(strip, { left: 300 })).toEqual([true])
    await app.settled()
  }
})

test('a picture that has not loaded loses its address when its page closes', async ({ app }) => {
  // The handle keeps the element after its page is gone, when a locator would no longer find it.
  const picture = await (await openList(app)).elementHandle()
  expect(await picture!.getAttribute('src')).toBeTruthy()
  await app.page.goBack()
  await expect.poll(() => picture!.getAttribute('src')).toBeNull()
})

test('the drawing above an error is hidden without a connection, and appears when the phone is online', async ({
  app,
}) => {
  await app.open('/')
  await app.fault({ path: '*', drop: true })
  await app.page.route('**/static/images/**', (route) => route.abort())
  await app.tap('二手房')
  await app.sees('加载出错了，请重新加载...')
  const drawing = app.screen.locator('img[src*="error.png"]')
  await expect(drawing).toBeHidden()

  // The images must be reachable before the event is sent, because the event is what makes the
  // drawing try again. The data requests still fail, so the error stays on the page.
  await app.page.unroute('**/static/images/**')
  await app.page.evaluate(() => dispatchEvent(new Event('online')))
  await expect(drawing).toBeVisible()
})
