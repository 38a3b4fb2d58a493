/**
 * Measures how fast the app is.
 *
 *   npm run measure                  all measurements
 *   npm run measure -- scroll        those with "scroll" in their name
 *   npm run measure -- tour /house   opening the tour's pages under a path
 *   npm run measure -- tour 10       opening ten pages from the whole tour
 *
 * `--before origin/main` also measures the app as it was at that commit.
 */
import { parseArgs } from 'node:util'
import { App, launchBrowser } from '../tests/support/app'
import { buildCommit, buildIfChanged } from './build'
import { measurements } from './measurements'
import type { Figure } from './measurements/measurement'

const { positionals, values } = parseArgs({ allowPositionals: true, options: { before: { type: 'string' } } })
const [wanted = '', choice = ''] = positionals

function report({ label, value, unit = '', limit, details = [] }: Figure, before?: Figure) {
  const written = (number: number) => `${Number(number.toFixed(1))}${unit && ` ${unit}`}`
  const missed = limit !== undefined && value > limit
  const verdict = limit === undefined ? '' : ` (at most ${limit}: ${missed ? 'MISSED' : 'ok'})`
  console.log(`  ${label}: ${written(value)}${before ? `, before: ${written(before.value)}` : ''}${verdict}`)
  for (const line of details) console.log(`    ${line}`)
  if (missed) process.exitCode = 1
}

const builds = [await buildIfChanged('demo')]
if (values.before) builds.push(await buildCommit(values.before))
const browsers = await Promise.all(builds.map(() => launchBrowser()))

for (const { name, run } of measurements.filter((each) => each.name.includes(wanted))) {
  const apps = await Promise.all(builds.map((build, index) => App.start(browsers[index]!, build)))
  console.log(name)
  try {
    // Measure both builds at the same time, because the speed of a machine changes.
    const [figures, before] = await Promise.all(apps.map((app) => run(app, choice)))
    for (const [index, figure] of figures!.entries()) report(figure, before?.[index])
  } catch (error) {
    console.log(`  FAILED: ${error}`)
    process.exitCode = 1
  }
  for (const app of apps) await app.close()
}

for (const browser of browsers) await browser.close()
