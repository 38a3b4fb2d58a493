/**
 * Measures how fast the app is on a slow phone.
 *
 *   npm run measure                  all measurements
 *   npm run measure -- scroll        those with "scroll" in their name
 *   npm run measure -- tour /house   opening the tour's pages under a path
 *   npm run measure -- tour 10       opening ten pages from the whole tour
 */
import { App, launchBrowser } from '../tests/support/app'
import { buildIfChanged } from './build'
import { measurements } from './measurements'
import type { Figure } from './measurements/measurement'

const [wanted = '', choice = ''] = process.argv.slice(2)

function report({ label, value, unit = '', limit, details = [] }: Figure) {
  const missed = limit !== undefined && value > limit
  const verdict = limit === undefined ? '' : ` (at most ${limit}: ${missed ? 'MISSED' : 'ok'})`
  console.log(`  ${label}: ${Number(value.toFixed(1))}${unit && ` ${unit}`}${verdict}`)
  for (const line of details) console.log(`    ${line}`)
  if (missed) process.exitCode = 1
}

await buildIfChanged('demo')
const browser = await launchBrowser()

for (const { name, run } of measurements.filter((each) => each.name.includes(wanted))) {
  const app = await App.start(browser)
  console.log(name)
  try {
    for (const figure of await run(app, choice)) report(figure)
  } catch (error) {
    console.log(`  FAILED: ${error}`)
    process.exitCode = 1
  }
  await app.close()
}

await browser.close()
