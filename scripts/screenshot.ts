/**
 * Saves screenshots of pages in `screenshots/`.
 *
 *   npm run screenshot -- /sale/list /main/index    also: --as agent, --small, --scroll 600
 *   npm run screenshot -- --full /sale/detail?id=1  a complete long page, cut into columns
 *   npm run screenshot -- --tour /house /ask        contact sheets of the tour's pages under these paths
 *   NOTCH=1 TEXT=130 npm run screenshot -- --small  on an iPhone with a notch, with large texts, 320 pixels wide
 */
import { parseArgs } from 'node:util'
import sharp from 'sharp'
import { routeTable } from '../src/router/routes'
import { App, launchBrowser } from '../tests/support/app'
import { visit } from '../tests/support/tour/visit'
import { buildIfChanged } from './build'
import { drawSheet, type Shot } from './contact-sheet'

const SCREENS_A_SHEET = 8
const COLUMN_HEIGHT = 1500

const { positionals: addresses, values } = parseArgs({
  allowPositionals: true,
  options: {
    as: { type: 'string' },
    small: { type: 'boolean' },
    scroll: { type: 'string' },
    full: { type: 'boolean' },
    tour: { type: 'boolean' },
  },
})

function fileFor(name: string) {
  const file = `screenshots/${name.replace(/\W+/g, '-').replace(/^-|-$/g, '') || 'home'}.png`
  console.log(file)
  return file
}

async function scrollAsAsked() {
  if (!values.scroll) return
  await app.settled()
  await app.scroll(Number(values.scroll))
}

async function drawScreen(address: string) {
  await app.open(address, values)
  await scrollAsAsked()
  await app.screenshot(fileFor(address))
}

/** Saves the complete page as columns side by side, because a very tall picture would be too small to read. */
async function drawWhole(name: string) {
  await app.unroll()
  const whole = await app.screenshot()
  const { width, height } = app.page.viewportSize()!
  const shots: Shot[] = []
  for (let top = 0; top < height; top += COLUMN_HEIGHT) {
    const piece = sharp(whole).extract({ left: 0, top, width, height: Math.min(COLUMN_HEIGHT, height - top) })
    shots.push({ label: top ? `from ${top}` : name, picture: await piece.toBuffer() })
  }
  await drawSheet(browser, shots, shots.length, fileFor(`${name} full`))
}

async function drawPage(address: string) {
  await app.open(address, { ...values, coarse: true })
  await drawWhole(address)
}

async function drawTour(prefix: string) {
  const { tour } = await import('../tests/tour')
  const rows = tour.filter(({ route }) => routeTable[route].path.startsWith(prefix))
  if (!rows.length) console.error(`The tour has no page under ${prefix}`)
  const shots: Shot[] = []
  for (const row of rows) {
    const { path } = routeTable[row.route]
    await visit(app, row, { small: values.small, coarse: true })
    await scrollAsAsked()
    const name = [row.taps ? path : row.address, row.as].filter(Boolean).join('  ')
    if (values.full) await drawWhole(name)
    else shots.push({ label: name, picture: await app.screenshot() })
    if (row.settings) await app.reset()
  }
  for (let sheet = 1; shots.length; sheet++)
    await drawSheet(browser, shots.splice(0, SCREENS_A_SHEET), SCREENS_A_SHEET / 2, fileFor(`tour ${prefix} ${sheet}`))
}

const build = addresses.some((address) => address.startsWith('/bench/')) ? 'bench' : 'demo'
const root = await buildIfChanged(build)
const browser = await launchBrowser()
const app = await App.start(browser, root)

const draw = values.tour ? drawTour : values.full ? drawPage : drawScreen
for (const address of addresses.length ? addresses : ['/']) await draw(address)

app.errors.forEach((error) => console.error(error))
await app.close()
await browser.close()
