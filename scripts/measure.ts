/** `npm run measure`, or `npm run measure -- scroll` for those named so: how fast the app is on a slow phone. */
import { App, launchBrowser } from '../tests/support/app'
import { buildIfChanged } from './build'
import { measurements } from './measurements'

const [wanted = ''] = process.argv.slice(2)

await buildIfChanged('demo')
const browser = await launchBrowser()

for (const { name, run } of measurements.filter((each) => each.name.includes(wanted))) {
  const app = await App.start(browser)
  console.log(name)
  for (const { label, value, unit = '', limit } of await run(app)) {
    const missed = limit !== undefined && value > limit
    const verdict = limit === undefined ? '' : ` (at most ${limit}: ${missed ? 'MISSED' : 'ok'})`
    console.log(`  ${label}: ${Number(value.toFixed(1))}${unit && ` ${unit}`}${verdict}`)
    if (missed) process.exitCode = 1
  }
  await app.close()
}

await browser.close()
