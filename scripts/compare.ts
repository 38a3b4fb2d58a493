/**
 * Shows what else a change has changed: opens the pages of the tour in the app as it was at a commit and as it is now,
 * and prints the differences in texts, controls and requests. Both use the current demo portal.
 *
 *   npm run compare -- origin/main                all pages, which takes five minutes or more
 *   npm run compare -- origin/main member /sale   those of an area of the tour, and those under a path
 *   npm run compare -- origin/main /sale --taps   also taps a control of each kind
 *
 * `--workers 2` leaves cores for other work.
 */
import { cpSync, mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { parseArgs } from 'node:util'
import { routeTable } from '../src/router/routes'
import { App, launchBrowser } from '../tests/support/app'
import { areas, type TourRow } from '../tests/tour'
import { buildCommit, buildIfChanged } from './build'
import { looks, tapLooks, type Look } from './looks'
import { refuse } from './refuse'

const { positionals, values } = parseArgs({
  allowPositionals: true,
  options: { taps: { type: 'boolean' }, workers: { type: 'string', default: '4' } },
})
const [commit = '', ...names] = positionals

/** Returns the rows of an area, or those whose pages are under a path. */
function rowsOf(name: string): TourRow[] {
  const rows = areas.flatMap(([area, some]) =>
    some.filter(({ route }) => (name.startsWith('/') ? routeTable[route].path : area).startsWith(name)),
  )
  if (!rows.length)
    refuse(`The tour has no page for "${name}". Its areas are: ${areas.map(([area]) => area).join(', ')}`)
  return rows
}

/** Copies the current build, because tests that run meanwhile may replace it. */
async function copyCurrentBuild(): Promise<string> {
  const copy = mkdtempSync(join(tmpdir(), 'tenvara-'))
  process.on('exit', () => rmSync(copy, { recursive: true }))
  cpSync(await buildIfChanged('demo'), copy, { recursive: true })
  return copy
}

/** Returns the lines that only one of the lists has, or has more often. */
function differencesOf(before: string[], after: string[]): string[] {
  const added = [...after]
  const removed = before.filter((line) => {
    const position = added.indexOf(line)
    if (position >= 0) added.splice(position, 1)
    return position < 0
  })
  return [...new Set([...removed.map((line) => `- ${line}`), ...added.map((line) => `+ ${line}`)])]
}

async function compareOnce(phones: App[], row: TourRow, look: Look): Promise<string[]> {
  const [before, after] = await Promise.all(phones.map((phone) => look(phone, row).catch((error: Error) => error)))
  if (before instanceof Error) return [`NOT COMPARED, failed before: ${before.message.split('\n')[0]}`]
  if (after instanceof Error) return [`NOT COMPARED, fails now: ${after.message.split('\n')[0]}`]
  return differencesOf(before!, after!)
}

/** Resolves to the differences that are still there at a second look, because the others are chance. */
async function compare(phones: App[], row: TourRow, look: Look): Promise<string[]> {
  const first = await compareOnce(phones, row, look)
  const second = first.length ? await compareOnce(phones, row, look) : []
  return first.filter((difference) => second.includes(difference))
}

if (!commit) refuse('Name a commit to compare with: npm run compare -- COMMIT [area | /path …]')
const rows = [...new Set((names.length ? names : ['/']).flatMap(rowsOf))]
const count = rows.length
let done = 0

const builds = [await buildCommit(commit), await copyCurrentBuild()]
const browser = await launchBrowser({ draws: false })
/** The pages with the same differences are printed together. */
const pagesByReport = new Map<string, string[]>()

async function work() {
  const phones = await Promise.all(builds.map((build) => App.start(browser, build)))
  for (let row = rows.shift(); row; row = rows.shift()) {
    const name = [row.address, ...(row.taps ?? [])].join(' → ') + (row.as ? ` as ${row.as}` : '')
    const known = new Set<string>()
    for (const [situation, look] of Object.entries({ ...looks, ...(values.taps && tapLooks) })) {
      // Print a difference only in the first situation that shows it.
      const differences = (await compare(phones, row, look)).filter((difference) => !known.has(difference))
      if (!differences.length) continue
      for (const difference of differences) known.add(difference)
      const report = [`  ${situation}:`, ...differences].join('\n    ')
      pagesByReport.set(report, [...(pagesByReport.get(report) ?? []), name])
    }
    if (++done % 50 === 0) console.log(`${done} of ${count} pages …`)
  }
  for (const phone of phones) await phone.close()
}

await Promise.all(Array.from({ length: Number(values.workers) }, work))
await browser.close()
for (const [report, pages] of pagesByReport) console.log(`\n${pages.join('\n')}\n${report}`)
console.log(`\n${new Set([...pagesByReport.values()].flat()).size} of ${count} pages differ`)
