/*
 * Drives the map pages with taps, touch gestures and the wheel, and checks markers, panels and
 * requests. Moving or zooming the map sends a search whose area `searched` reads back, so gestures
 * are verified by the coordinates they produce. Tapping a marker opens the panel with its listings
 * or selects the place. Held and failing answers expose the states between a request and its
 * result.
 */
import type { CommunityRecord } from '../../../src/api/records/community'
import type { App } from '../../support/app'
import { expect, test } from '../../support/journey'
import { lastQuery, lastRequest, shownQuery } from '../../support/steps'

const marker = (app: App, name: string | RegExp) => app.screen.getByRole('application').getByRole('button', { name })
const panel = (app: App) => app.screen.getByRole('region', { name: '房源列表' })

/** Taps a marker, even if another one covers it. */
const tapMarker = (app: App, name: string | RegExp) => marker(app, name).first().dispatchEvent('click')

/** Resolves to the area of the latest search. */
async function searched(app: App) {
  const { map = '' } = (await lastRequest(app, 'map/list')).query
  // The area is written as two corners, north-east first: `wr:120,30|119,29` gives east 120, north
  // 30, west 119, south 29 and a width of 1.
  const [east = 0, north = 0, west = 0, south = 0] = map.replace('wr:', '').split(/[,|]/).map(Number)
  return { west, south, east, north, width: east - west }
}

/**
 * Moves two fingers in eight steps, each `apart` pixels from the middle. From 40 to 80 their
 * distance grows from 80 to 160, which doubles the scale.
 */
async function pinch(app: App, from: number, to: number) {
  for (let step = 0; step <= 8; step++) {
    const apart = from + ((to - from) * step) / 8
    const touchPoints = [-1, 1].map((side, id) => ({ id, x: 187 + side * apart, y: 720 }))
    await app.devTools.send('Input.dispatchTouchEvent', { type: step ? 'touchMove' : 'touchStart', touchPoints })
  }
  // The end of a touch is sent with an empty list of points, as no finger is left on the screen.
  await app.devTools.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
}

test('a project can be opened from the map, whose library is not loaded before', async ({ app }) => {
  const mapFiles = () =>
    app.page.evaluate(() => performance.getEntriesByType('resource').filter(({ name }) => /leaflet|tiles/.test(name)))
  await app.open('/')
  await app.settled()
  // Checked after the start page has settled, so that a late preload of the map would be noticed
  // too.
  expect(await mapFiles()).toEqual([])

  await app.tap('地图')
  await marker(app, /滨江区\s\d+个楼盘/)
    .locator('span')
    .tap()
  await lastQuery(app, 'map/list').toMatchObject({ object_type: 'houses', is_load_region: '0' })
  await app.screen.getByLabel('我的位置').waitFor({ state: 'attached' })
  expect(await mapFiles()).not.toEqual([])

  await tapMarker(app, /^澜江壹号 \| \d+元\/㎡$/)
  await panel(app).getByRole('link', { name: '澜江壹号' }).click()
  await app.at('housesDetail')
  expect(shownQuery(app)).toEqual({ id: '2' })
})

test('all districts show at first; from near, callouts that would collide give way to pins', async ({ app }) => {
  const callouts = () =>
    app.screen
      .locator('.callout')
      .filter({ visible: true })
      .evaluateAll((all) => all.map((each) => each.getBoundingClientRect()))
  const collisions = async () => {
    const boxes = await callouts()
    // Compares each box with the later ones only, so a pair is tested once. Boxes that merely
    // touch do not collide.
    return boxes.filter((a, index) =>
      boxes.slice(index + 1).some((b) => a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom),
    )
  }
  await app.open('/house/map/map', { small: true })
  await marker(app, /城中区/).waitFor()
  // All five districts have to fit the width of the small screen, 320 pixels.
  await expect
    .poll(async () => (await callouts()).map(({ left, right }) => left >= 0 && right <= 320))
    .toEqual([true, true, true, true, true])

  await marker(app, /城中区/)
    .locator('span')
    .tap()
  // Finds the markers reduced to pins: their callout exists but is not visible.
  const hidden = marker(app, /元\/㎡$/).filter({ has: app.page.locator('.callout:not(:visible)') })
  await hidden.first().waitFor()
  expect(await collisions()).toEqual([])
  const name = (await hidden.first().getAttribute('aria-label'))!
  await tapMarker(app, name)
  // The tapped pin must now show its callout, and the neighbours in its way have to give up
  // theirs.
  await marker(app, name).getByText(name).waitFor()
  expect(await collisions()).toEqual([])
})

test('a drag and a pinch search again, and the newest search alone counts', async ({ app }) => {
  await app.open('/sale/map/school')
  await tapMarker(app, '鼓楼实验小学')
  await app.sees(/附近小区\(\d+个\)/)
  const start = await searched(app)
  expect(start.north).toBeGreaterThan(start.south)

  // Keeps the searches unanswered, so that the second gesture starts while the first search is
  // still running.
  const release = await app.hold({ path: 'map/list' })
  await app.swipe([300, 120], [200, 120])
  // Dragging the map to the left brings its eastern part into view.
  await expect.poll(async () => (await searched(app)).east).toBeGreaterThan(start.east)
  await panel(app).waitFor({ state: 'detached' })
  await pinch(app, 40, 80)
  // Doubling the scale halves the width of the area; three decimals leave room for rounding.
  await expect.poll(async () => (await searched(app)).width).toBeCloseTo(start.width / 2, 3)
  // The aborted first search must not close the loading overlay of the second one.
  await app.page.getByRole('progressbar', { name: '加载中' }).waitFor()
  await release()
  await app.misses('加载中')
})

test('from further out a district without room for its bubble keeps its name', async ({ app }) => {
  await app.open('/sale/map/map', { mouse: true })
  await marker(app, /城中区/)
    .locator('span')
    .hover()
  // Zooms out by a small amount, so that the districts move closer together.
  await app.page.mouse.wheel(0, 120)
  await expect
    .poll(() => app.screen.locator('.district').filter({ visible: true }).allTextContents())
    .toEqual(expect.arrayContaining(['城中区', '高新区']))
})

test('the wheel zooms; a community lists its rentals, has none, or fails', async ({ app }) => {
  const community = await app.read<CommunityRecord>('community/get?id=7')
  await app.open('/rent/map/map', { mouse: true })
  await marker(app, /城中区/)
    .locator('span')
    .hover()
  await app.page.mouse.wheel(0, -50)
  const name = `${community.title} | ${community.rents_on_count}套`

  await app.fault({ path: 'rent/list', times: 1, code: 4000, message: '稍后再试' })
  await tapMarker(app, name)
  await app.sees('稍后再试')
  await panel(app).waitFor({ state: 'detached' })

  // An answer without data has to be treated like an empty list. It is held back so that the
  // loading text can be seen.
  const release = await app.hold({ path: 'rent/list', times: 1, body: { status: 'success', data: null } })
  await tapMarker(app, name)
  await app.sees('加载中...')
  await release()
  await app.sees('暂无房源，请选择其它小区')

  await tapMarker(app, name)
  await expect.poll(() => panel(app).getByRole('link').count()).toBe(community.rents_on_count)
  await panel(app).getByRole('link').first().click()
  await app.at('rentDetail')
})

test('the surroundings are searched by kind, and stay as they were after a failure', async ({ app }) => {
  await app.open('/house/map/house?map=119.65,29.09', { given: { values: { title: '金桂园' } } })
  await app.sees('金桂园')
  // Opening the page must not search by itself; the first request follows the choice of a kind.
  expect(await app.requests('map/circle')).toEqual([])

  await app.tap('交通')
  // The address has the longitude first, the request the latitude. Both are shifted as well:
  // 119.65 becomes 119.6435 and 29.09 becomes 29.084.
  await lastQuery(app, 'map/circle').toMatchObject({ query: '交通', location: '29.084,119.6435' })
  await tapMarker(app, '市民广场站')
  await marker(app, '市民广场站').getByText('市民广场站').waitFor()

  await app.fault({ path: 'map/circle', times: 1, code: 4000, message: '配额已用完' })
  await app.tap('医疗')
  await app.sees('配额已用完')
  // This text belongs to the earlier search for 交通, whose results must outlast the failed one.
  await app.sees('地铁2号线')

  await app.tap('医疗')
  // Only the successful search removes the old markers; the house itself stays on the map.
  await marker(app, '市民广场站').waitFor({ state: 'detached' })
  await app.sees(/^\d+M$/)
  await app.sees('金桂园')
})
