/** Runs before each file of `tests/tour/` and makes journeys of each of its rows. */
import { isDeepStrictEqual } from 'node:util'
import { describe } from 'vitest'
import type { Fault } from '../../../portal/core/faults'
import { spoilings } from '../../../portal/core/spoil'
import { routeTable } from '../../../src/router/routes'
import { rowsIn, type TourRow } from '../../tour'
import type { App, LoggedRequest } from '../app'
import { expect, test } from '../journey'
import { textSize } from '../tab'
import { barriers } from './axe'
import { faintTexts } from './contrast'
import { cutTexts } from './cut'
import { unreachable } from './focus'
import { flawsOf, inspect, JUNK } from './inspect'
import { smallTargets } from './touch'
import { visit } from './visit'

/** Without these the guard would never let the page open. */
const LOGIN_PATHS = ['user/profile', 'menu/gen']

/**
 * The further walks: `ANSWERS=null,long` names ways to spoil the answers, "none" breaks every connection, and with
 * "late" the first questions are answered last.
 */
const answers = process.env.ANSWERS?.split(',') ?? []
const unknown = answers.find((kind) => ![...spoilings, 'none', 'late'].includes(kind))
if (unknown) throw new Error(`ANSWERS may name ${spoilings.join(', ')}, none and late, but not "${unknown}".`)

const failure = answers.includes('none') ? { drop: true } : { status: 500 }

/** Anybody can write a link. This is what they would like a page to say, to fill in or to send for its reader. */
const STRANGER = 'x7stranger'
const STRANGE = ['formName', 'title', 'titles', 'name', 'phone', 'code', 'vercode', 'value', 'uid', 'oauth_id']

/** The row's address, with a stranger's word for whatever it does not say itself. */
function strangersLink({ address, takesAll }: TourRow): string {
  if (takesAll) return address
  const [path, search] = address.split(/\?(.*)/s)
  const own = new URLSearchParams(search)
  const added = STRANGE.filter((key) => !own.has(key)).map((key) => `${key}=${STRANGER}`)
  return `${path}?${[search, ...added].filter(Boolean).join('&')}`
}

const visitWith = (app: App, row: TourRow, fault: Omit<Fault, 'path'>) =>
  visit(app, row, { coarse: true }, () => app.fault({ path: '*', except: LOGIN_PATHS, ...fault }))

const look = (app: App) => app.page.evaluate(inspect)
const retryButtons = (app: App) => app.screen.locator('.retry').filter({ visible: true })
const textOf = async (app: App) => (await look(app)).texts.join(' ¦ ')

const expectFilled = (app: App, { shows }: TourRow) => expect.poll(() => textOf(app)).toContain(shows)

/** Those that the portal does not know, or that carry junk. */
async function badRequests(app: App) {
  const requests = await app.control<LoggedRequest[]>('log')
  return requests.filter(({ unknown, query }) => unknown || JUNK.test(Object.values(query).join()))
}

/** What of a stranger's link shows, and what the app has done with it. To filter a list by it does no harm. */
async function saidByStranger(app: App) {
  const posts = (await app.control<LoggedRequest[]>('log')).filter(({ method }) => method !== 'GET')
  return [...(await look(app)).texts, ...posts.map((post) => JSON.stringify(post))].filter((text) =>
    text.includes(STRANGER),
  )
}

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

/** Does what the page offers after a failure: its retry buttons, or else the pull-down. */
async function tryAgain(app: App, { route }: TourRow) {
  const offered = await retryButtons(app).count()
  const pullsDown = routeTable[route].style.enablePullDownRefresh
  expect(
    offered || pullsDown,
    'a page that could not be filled offers a retry, or its row has `stillShows`',
  ).toBeTruthy()
  if (!offered) return app.pullDown()
  await retryButtons(app).evaluateAll((buttons: HTMLElement[]) => buttons.forEach((button) => button.click()))
}

describe.concurrent.each(
  (await rowsIn(expect.getState().testPath!)).map((row) => [routeTable[row.route].path, row] as const),
)('%s', (_path, row) => {
  // By a stranger's link, which must make no difference: so one walk holds both.
  test(`shows ${row.shows}`, async ({ app }) => {
    await visit(app, { ...row, address: strangersLink(row) }, { coarse: true })
    // Early too: the answer to an unknown request leads to the 404 page, which says less.
    expect(await badRequests(app)).toEqual([])
    await expect.poll(() => app.screen.getAttribute('data-page')).toBe(row.route)
    await expectFilled(app, row)
    await expectSound(app)

    expect(await badRequests(app)).toEqual([])
    expect(await saidByStranger(app)).toEqual([])
    expect(app.complaints, 'errors on the console').toEqual([])
    expect(await retryButtons(app).count(), 'error views').toBe(0)
    await expect.poll(() => unreachable(app), { message: 'out of reach of the Tab key' }).toEqual([])
    // Enlarged texts only enlarge what a thumb hits; a fold then ends within another row, and its button covers a part.
    if (textSize) await expect.poll(() => cutTexts(app), { message: 'cut by their boxes' }).toEqual([])
    else await expect.poll(() => smallTargets(app), { message: 'too small for a thumb' }).toEqual([])
    if (!process.env.AXE) return
    expect(await barriers(app)).toEqual([])
    await expect.poll(() => faintTexts(app), { message: 'hard to read' }).toEqual([])
  })

  test(`has a way on when the portal ${'status' in failure ? 'fails' : 'does not answer'}`, async ({ app }) => {
    await visitWith(app, row, failure)
    await expectSound(app)
    // To stay on the opener, or to be led to another page, is a way on too.
    if ((await app.screen.getAttribute('data-page')) !== row.route) return
    if ((await textOf(app)).includes(row.stillShows ?? row.shows)) return

    await app.fault({ path: '*', times: 0 })
    await tryAgain(app, row)
    await expectFilled(app, row)
  })

  test.for(answers.filter((kind) => kind === 'late'))(
    'shows the same when the first questions are answered %s',
    async (_, { app }) => {
      const shown = async () => {
        await app.unroll()
        // The portal's dates count from its start, and a countdown goes on.
        const texts = (await look(app)).texts.map((text) => text.replace(/\d+(:\d+)+|\d\d\.\d\d$/g, ''))
        return texts.filter((text) => !/^\d*$/.test(text))
      }
      await visit(app, row, { coarse: true })
      await expectFilled(app, row)
      // What has come into sight may itself load something.
      let usual: string[] = []
      await expect.poll(async () => isDeepStrictEqual(usual, (usual = await shown()))).toBe(true)
      await app.reset()
      await visitWith(app, row, { delay: 900, easing: 90 })
      await expect.poll(shown).toEqual(usual)
    },
  )

  test.for(spoilings.filter((kind) => answers.includes(kind)))('stands spoilt answers: %s', async (spoil, { app }) => {
    await visitWith(app, row, { spoil })
    await expectSound(app, row)
    if (spoil !== 'gaps') return
    // Nothing has been lost.
    await expectFilled(app, row)
    expect(await retryButtons(app).count(), 'error views').toBe(0)
  })
})
