/** Runs the tour in Chromium. */
import { isDeepStrictEqual } from 'node:util'
import type { Fault } from '../portal/core/faults'
import { lossless, spoilings } from '../portal/core/spoil'
import { routeTable } from '../src/router/routes'
import type { App, LoggedRequest } from './support/app'
import { expect, test } from './support/journey'
import { textSize } from './support/tab'
import { barriers } from './support/tour/axe'
import { faintTexts } from './support/tour/contrast'
import { cutTexts } from './support/tour/cut'
import { unreachable } from './support/tour/focus'
import { flawsOf, inspect, JUNK } from './support/tour/inspect'
import { cutInPopups } from './support/tour/popups'
import { smallTargets } from './support/tour/touch'
import { ALL_BUT_LOGIN, visit } from './support/tour/visit'
import { areas, type TourRow } from './tour'

/** The kinds of damaged responses to test as well: see `ANSWERS` in docs/testing.md. */
const answers = process.env.ANSWERS?.split(',') ?? []
const unknown = answers.find((kind) => ![...spoilings, 'none', 'late'].includes(kind))
if (unknown) throw new Error(`ANSWERS can contain ${spoilings.join(', ')}, none and late, but not "${unknown}".`)

const failure = answers.includes('none') ? { drop: true } : { status: 500 }

/** The value of all parameters in `STRANGE`. Pages must not show or send it, because anybody can write a link. */
const STRANGER = 'x7stranger'
const STRANGE = ['formName', 'title', 'titles', 'name', 'phone', 'code', 'vercode', 'value', 'uid', 'oauth_id']

/** Returns the row's URL with a stranger's value for each parameter that the URL does not have itself. */
function strangersLink({ address, takesAll }: TourRow): string {
  if (takesAll) return address
  const [path, search] = address.split(/\?(.*)/s)
  const own = new URLSearchParams(search)
  const added = STRANGE.filter((key) => !own.has(key)).map((key) => `${key}=${STRANGER}`)
  return `${path}?${[search, ...added].filter(Boolean).join('&')}`
}

/** Opens a row's page while all requests have this fault, except for the login. */
const visitWith = (app: App, row: TourRow, fault: Omit<Fault, 'path'>) =>
  visit(app, row, { coarse: true }, () => app.fault({ ...ALL_BUT_LOGIN, ...fault }))

const look = (app: App) => app.page.evaluate(inspect)
const retryButtons = (app: App) => app.screen.locator('.retry').filter({ visible: true })
const textOf = async (app: App) => (await look(app)).texts.join(' ¦ ')

const expectData = (app: App, { shows }: TourRow) => expect.poll(() => textOf(app)).toContain(shows)

/** Resolves to the requests with a path that the portal does not know, or with a missing value such as "undefined". */
async function badRequests(app: App) {
  const requests = await app.control<LoggedRequest[]>('log')
  return requests.filter(({ unknown: isUnknown, query }) => isUnknown || JUNK.test(Object.values(query).join()))
}

/**
 * Resolves to the visible texts and the POSTs that contain the value that the link has brought in. A GET may contain it
 * as a filter.
 */
async function strangersTexts(app: App) {
  const posts = (await app.control<LoggedRequest[]>('log')).filter(({ method }) => method !== 'GET')
  return [...(await look(app)).texts, ...posts.map((post) => JSON.stringify(post))].filter((text) =>
    text.includes(STRANGER),
  )
}

/** Scrolls through the page, and checks it for faults that no page may have. */
async function expectSound(app: App, { mayBeBlank = false } = {}) {
  await app.unroll()
  let flaws: string[] = []
  const spinners = async () => {
    const seen = await look(app)
    flaws = flawsOf(seen, mayBeBlank)
    return seen.spinners
  }
  await expect.poll(spinners, { message: 'endless spinners' }).toEqual([])
  expect(flaws).toEqual([])
}

/** Taps all retry buttons. If there are none, pulls the page down. */
async function retry(app: App, { route }: TourRow) {
  const hasButtons = (await retryButtons(app).count()) > 0
  const pullsDown = routeTable[route].style.enablePullDownRefresh
  expect(hasButtons || pullsDown, 'a page without data has a retry button, or its row has `stillShows`').toBeTruthy()
  if (!hasButtons) return app.pullDown()
  await retryButtons(app).evaluateAll((buttons: HTMLElement[]) => buttons.forEach((button) => button.click()))
}

function testPage(row: TourRow) {
  test('a link with unknown parameters shows the data', async ({ app }) => {
    await visit(app, { ...row, address: strangersLink(row) }, { coarse: true })
    // Check this first, because an unknown request leads to the 404 page, which does not name the request.
    expect(await badRequests(app)).toEqual([])
    await expect.poll(() => app.screen.getAttribute('data-page')).toBe(row.route)
    await expectData(app, row)
    await expectSound(app)

    expect(await badRequests(app)).toEqual([])
    expect(await strangersTexts(app)).toEqual([])
    expect(app.complaints, 'errors on the console').toEqual([])
    expect(await retryButtons(app).count(), 'retry buttons').toBe(0)
    await expect.poll(() => unreachable(app), { message: 'controls that the Tab key cannot reach' }).toEqual([])
    // With large texts, do not check the size of buttons: texts that are folded at another line then cover some.
    if (textSize) await expect.poll(() => cutTexts(app), { message: 'texts that are cut' }).toEqual([])
    else await expect.poll(() => smallTargets(app), { message: 'controls that are too small to tap' }).toEqual([])
    if (!process.env.AXE) return
    expect(await barriers(app)).toEqual([])
    await expect.poll(() => faintTexts(app), { message: 'texts that are hard to read' }).toEqual([])
  })

  if (textSize)
    test('popups do not cut large texts', async ({ app }) => {
      await visit(app, row, { coarse: true })
      await app.unroll()
      expect(await cutInPopups(app)).toEqual([])
    })

  test(`a retry shows the data after the portal ${'status' in failure ? 'has failed' : 'was offline'}`, async ({
    app,
  }) => {
    await visitWith(app, row, failure)
    await expectSound(app)
    // The user can also go on if the app has stayed on the previous page, or opened another one.
    if ((await app.screen.getAttribute('data-page')) !== row.route) return
    if ((await textOf(app)).includes(row.stillShows ?? row.shows)) return

    await app.fault({ path: '*', times: 0 })
    await retry(app, row)
    await expectData(app, row)
  })

  if (answers.includes('late'))
    test('the page is the same if the first requests are answered last', async ({ app }) => {
      const texts = async () => {
        await app.unroll()
        // Ignore countdowns, and times that depend on the start of the portal.
        const stable = (await look(app)).texts.map((text) => text.replace(/\d+(:\d+)+|\d\d\.\d\d$/g, ''))
        return stable.filter((text) => !/^\d*$/.test(text))
      }
      await visit(app, row, { coarse: true })
      await expectData(app, row)
      // Wait until the texts no longer change, because parts of the page only load when they are visible.
      let usual: string[] = []
      await expect.poll(async () => isDeepStrictEqual(usual, (usual = await texts()))).toBe(true)
      await app.reset()
      await visitWith(app, row, { delay: 900, easing: 90 })
      await expect.poll(texts).toEqual(usual)
    })

  for (const spoil of spoilings.filter((kind) => answers.includes(kind)))
    test(`the page works with damaged responses: ${spoil}`, async ({ app }) => {
      // "*" does not include the site settings. Except for "gaps", all kinds of damage leave them as they are.
      await app.fault({ path: '/system_setting.json', spoil })
      await visitWith(app, row, { spoil })
      await expectSound(app, row)
      if (!lossless.includes(spoil)) return
      await expectData(app, row)
      expect(await retryButtons(app).count(), 'retry buttons').toBe(0)
    })
}

for (const [area, rows] of areas)
  test.describe(area, () => {
    for (const row of rows) test.describe(`${routeTable[row.route].path}: ${row.shows}`, () => testPage(row))
  })
