/**
 * Runs the tests: all, with the types and the lint, or those of some areas (`npm run area -- clients member`), or the
 * tour's rows under some paths (`npm run area -- /house`). A journey that failed is run once more, alone, at the end.
 */
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { parseArgs } from 'node:util'
import { createVitest, DefaultReporter, type TestCase } from 'vitest/node'

const IN_BROWSER = ['iphone', 'journeys', 'walks']

const { positionals, values } = parseArgs({ allowPositionals: true, options: { maxWorkers: { type: 'string' } } })
const paths = positionals.filter((word) => word.startsWith('/'))
const areas = positionals.filter((word) => !word.startsWith('/'))
if (paths.length && areas.length) throw new Error('Name areas or paths, not both.')

/** The portal's tests and the tour may have several files for an area, such as "member-orders". */
const filesOf = (area: string) => [`unit/${area}/`, `journeys/${area}/`, `portal/${area}`, `tour/${area}`]
const filters = (paths.length ? ['tour/', 'webkit/'] : areas.flatMap(filesOf)).map((files) => `tests/${files}`)

/** The totals are not known before the second tries. */
class WithoutTotals extends DefaultReporter {
  override reportTestSummary() {}
}

const nameOf = (test: TestCase) => `${test.module.relativeModuleId} > ${test.fullName}`

async function passesAlone(test: TestCase) {
  console.log(`Once more, alone: ${nameOf(test)}`)
  const { testModules, unhandledErrors } = await vitest.runTestSpecifications([test.toTestSpecification()])
  const again = testModules.flatMap((file) => [...file.children.allTests()]).find(({ id }) => id === test.id)
  return again?.result().state === 'passed' && !unhandledErrors.length
}

function printTotal(title: string, states: string[]) {
  const counts = ['failed', 'passed', 'skipped', 'pending']
    .map((state) => `${states.filter((each) => each === state).length} ${state}`)
    .filter((count) => !count.startsWith('0'))
  console.log(`${title.padStart(11)}  ${counts.join(' | ')} (${states.length})`)
}

// All files together keep every core busy by themselves.
if (!filters.length) process.env.SIDE_BY_SIDE ??= '1'

// As the runner's own command sets them.
Object.assign(process.env, { VITEST: 'true', NODE_ENV: 'test' })

const startedAt = Date.now()
const vitest = await createVitest('test', {
  ...values,
  watch: false,
  reporters: [new WithoutTotals()],
  testNamePattern: paths.length ? `^(${paths.join('|')})` : undefined,
})

/** The types and the lint. They keep one core busy, so they run beside the tests, and end them if they find something. */
async function check() {
  const [code] = await once(spawn('npm run check', { shell: true, stdio: 'inherit' }), 'exit')
  if (code !== 0) await vitest.cancelCurrentRun('test-failure')
  return code === 0
}

const checked = filters.length ? true : check()
const { testModules, unhandledErrors } = await vitest.start(filters)

// Noted now, since a second try replaces the results of its whole file.
const files = testModules.map((file) => ({
  isBroken: [file, ...file.children.allSuites()].some((suite) => suite.errors().length),
  results: [...file.children.allTests()].map((test) => ({ test, state: test.result().state })),
}))
const results = files.flatMap((file) => file.results)

const unsteady: TestCase[] = []
for (const result of results) {
  if (result.state !== 'failed' || !IN_BROWSER.includes(result.test.project.name)) continue
  // The run has failed; the other failures would each take their time to say the same.
  if (!(await passesAlone(result.test))) break
  result.state = 'passed'
  unsteady.push(result.test)
}
await vitest.close()

// A journey that breaks off leaves its waits behind, which then reject.
const errors = (unhandledErrors as { VITEST_TEST_PATH?: string }[]).filter(
  (error) => !unsteady.some((test) => test.module.moduleId === error.VITEST_TEST_PATH),
)
const fileStates = files.map(({ isBroken, results }) => {
  if (isBroken || results.some(({ state }) => state === 'failed' || state === 'pending')) return 'failed'
  return results.some(({ state }) => state === 'passed') ? 'passed' : 'skipped'
})

console.log()
for (const test of unsteady) console.log(`   Unsteady  ${nameOf(test)}`)
for (const { test, state } of results) if (state === 'failed') console.log(`     Failed  ${nameOf(test)}`)
printTotal('Test Files', fileStates)
printTotal(
  'Tests',
  results.map(({ state }) => state),
)
if (errors.length) console.log(`     Errors  ${errors.length}`)
console.log(`   Duration  ${((Date.now() - startedAt) / 1000).toFixed(2)}s`)

const isGreen = fileStates.includes('passed') && !fileStates.includes('failed') && !errors.length
process.exit((await checked) && isGreen ? 0 : 1)
