/**
 * Runs all tests, the types and the lint, or only the tests of some areas (`npm run area -- clients member`), or only
 * the tour's pages under some paths (`npm run area -- /house`). `--workers 3` leaves cores for other work.
 */
import { spawn, type ChildProcess } from 'node:child_process'
import { once } from 'node:events'
import { existsSync, readdirSync, readFileSync, rmSync } from 'node:fs'
import { text } from 'node:stream/consumers'
import { parseArgs } from 'node:util'
import type { JSONReport } from '@playwright/test/reporter'
import { routeTable } from '../src/router/routes'
import buildAll from '../tests/support/build'
import { refuse } from './refuse'

interface Counts {
  passed: number
  failed: number
  skipped: number
}

const { positionals, values } = parseArgs({ allowPositionals: true, options: { workers: { type: 'string' } } })
const paths = positionals.filter((word) => word.startsWith('/'))
const areas = positionals.filter((word) => !word.startsWith('/'))

const allAreas = new Set(['tests/unit', 'tests/journeys'].flatMap((folder) => readdirSync(folder)))
for (const area of areas)
  if (!allAreas.has(area)) refuse(`There is no area "${area}". The areas are: ${[...allAreas].sort().join(', ')}`)
for (const path of paths)
  if (!Object.values(routeTable).some((route) => route.path.startsWith(path))) refuse(`There is no page under ${path}`)
if (paths.length && areas.length) refuse('Name areas or paths, not both.')

/** Tests that any change can break, so they run with each area. */
const GENERAL = ['tests/unit/api/', 'tests/unit/frame/', 'tests/unit/form/posted-values']

/** The portal's tests and the tour may have several files for an area, such as "member-orders". */
const vitestFilters = paths.length
  ? ['tests/tour.webkit', '--testNamePattern', `^(${paths.join('|')})`]
  : areas.length
    ? [...GENERAL, ...areas.flatMap((area) => [`tests/unit/${area}/`, `tests/portal/${area}`])]
    : []
const playwrightFilters = positionals.length
  ? [
      'tests/tour.chromium',
      ...areas.map((area) => `tests/journeys/${area}/`),
      // On Windows, the paths of tests contain "\" instead of "/".
      `--grep=${paths.length ? ` (${paths.join('|')})` : `journeys\\W|tour.chromium.test.ts (${areas.join('|')})`}`,
    ]
  : []

const VITEST_REPORT = 'dist/vitest.json'
const PLAYWRIGHT_REPORT = 'dist/playwright.json'
for (const report of [VITEST_REPORT, PLAYWRIGHT_REPORT]) rmSync(report, { force: true })

const runners: ChildProcess[] = []
let isStopped = false

function start(script: string, args: string[], stdout: 'inherit' | 'pipe') {
  const runner = spawn(process.execPath, [script, ...args], { stdio: ['ignore', stdout, 'inherit'] })
  runners.push(runner)
  return runner
}

/** Resolves to the numbers of a runner's tests. A run that fails without a failed test counts as a failed test. */
async function countsOf<Report>(runner: ChildProcess, file: string, read: (report: Report) => Counts): Promise<Counts> {
  const [code] = await once(runner, 'close')
  // A runner that was stopped may have left no report.
  const counts = existsSync(file) ? read(JSON.parse(readFileSync(file, 'utf8'))) : { passed: 0, failed: 0, skipped: 0 }
  return { ...counts, failed: counts.failed || Number(code !== 0 && !isStopped) }
}

/** Checks the types and the lint, which take one core. If they find an error, stops the tests. */
async function check(): Promise<Counts> {
  const [code] = await once(spawn('npm run check', { shell: true, stdio: 'inherit' }), 'exit')
  isStopped = code !== 0
  if (isStopped) for (const runner of runners) runner.kill('SIGINT')
  return { passed: 0, failed: Number(isStopped), skipped: 0 }
}

async function unitTests() {
  const args = ['run', '--passWithNoTests', '--reporter=default', '--reporter=json', `--outputFile=${VITEST_REPORT}`]
  // Leave most cores to the journeys. More would not help, because one file, the tour in WebKit, takes the longest.
  args.push('--maxWorkers', values.workers ?? '25%')
  const runner = start('node_modules/vitest/vitest.mjs', [...args, ...vitestFilters], 'pipe')
  // Print the output at the end, so that it does not mix with that of the journeys.
  void text(runner.stdout!).then((output) => process.stdout.write(output))
  return countsOf(runner, VITEST_REPORT, (report: Record<string, number>) => ({
    passed: report.numPassedTests!,
    failed: report.numFailedTests!,
    skipped: report.numPendingTests!,
  }))
}

async function browserTests() {
  const args = ['test', '--pass-with-no-tests', ...(values.workers ? ['--workers', values.workers] : [])]
  const runner = start('node_modules/@playwright/test/cli.js', [...args, ...playwrightFilters], 'inherit')
  return countsOf(runner, PLAYWRIGHT_REPORT, ({ stats }: JSONReport) => ({
    passed: stats.expected + stats.flaky,
    failed: stats.unexpected,
    skipped: stats.skipped,
  }))
}

const checked = positionals.length ? [] : [check()]
await buildAll()
const counts = await Promise.all([...checked, ...(isStopped ? [] : [unitTests(), browserTests()])])

const sum = (kind: keyof Counts) => counts.reduce((total, each) => total + each[kind], 0)
console.log(`\n${sum('passed')} passed, ${sum('failed')} failed${sum('skipped') ? `, ${sum('skipped')} skipped` : ''}`)
process.exitCode = sum('failed') || !sum('passed') ? 1 : 0
