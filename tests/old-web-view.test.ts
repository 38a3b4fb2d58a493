/**
 * Tests the app in Chromium 89, which behaves like the web views of old phones. Only opens some pages, because
 * `OLD=1 npx playwright test tour.chromium` opens all.
 */
import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Browser } from 'playwright-core'
import postcss, { type AtRule } from 'postcss'
import { projectRoot } from '../scripts/build'
import { oldChromium } from '../scripts/chromium.mjs'
import { routeTable } from '../src/router/routes'
import type { RouteName } from '../src/runtime/route'
import { launchBrowser } from './support/app'
import { expect, test as journey } from './support/journey'
import { flawsOf, inspect } from './support/tour/inspect'
import { visit } from './support/tour/visit'
import { tour } from './tour'

/**
 * Replaces the browser of the ordinary journeys, so their `app` fixture runs in the old one. With
 * the scope `worker` it is launched once per worker and closed after that worker's last test.
 */
const test = journey.extend<object, { browser: Browser }>({
  browser: [
    // oxlint-disable-next-line no-empty-pattern
    async ({}, use) => {
      const browser = await launchBrowser({ old: true })
      await use(browser)
      await browser.close()
    },
    { scope: 'worker' },
  ],
})

// Stands outside the tests, so it skips the whole file where this browser is not installed.
test.skip(!existsSync(oldChromium), 'Chromium 89 only exists for Linux')

/** Pages that together use most components and libraries. */
const PAGES: RouteName[] = [
  'indexIndex',
  'housesList',
  'housesDetail',
  'housesMapIndex',
  'housesPricePrice',
  'housesPhotoList',
  'housesCalculateCalculate',
  'housesRoom',
  'saleDetail',
  'aspectList',
  'commonTopicGame',
  'imDetail',
  'posterList',
  'mainIndex',
  'mainCrmDetail',
  'mainSaleShow',
]

for (const name of PAGES)
  test(`${routeTable[name].path} opens`, async ({ app }) => {
    // The tour holds the address data and the expected text of each page. The `!` relies on every
    // name in `PAGES` having a row there.
    const row = tour.find(({ route }) => route === name)!
    await visit(app, row, { coarse: true })
    await app.unroll()
    // Each call takes a new snapshot of the page. The poll repeats it until the expected text is
    // there, and the flaws are then read from a fresh one, so those of a half-loaded page do not
    // count.
    const look = () => app.page.evaluate(inspect)
    await expect.poll(async () => (await look()).texts.join(' ¦ ')).toContain(row.shows)
    expect(flawsOf(await look())).toEqual([])
  })

test('a closed page does not stay in memory', async ({ app }) => {
  await app.open('/sale/list')
  await app.screen.locator('[role=link] h3').first().click()
  await app.at('saleDetail')
  await app.settled()
  // The handle points to a `WeakRef`, because a handle to the element itself would keep it in
  // memory and the test could never pass.
  const page = await app.page.evaluateHandle(() => new WeakRef(document.querySelector('.page[data-page=saleDetail]')!))
  await app.page.goBack()
  await app.at('saleList')
  // Forces a garbage collection before each look, as the browser might otherwise keep an
  // unreachable page for a long time.
  const isInMemory = async () => {
    await app.devTools.send('HeapProfiler.collectGarbage')
    return page.evaluate((weakRef) => !!weakRef.deref())
  }
  await expect.poll(isInMemory).toBe(false)
})

/**
 * Plain data only, since the rules are serialised on their way into the browser.
 */
interface Rule {
  selector: string
  styles: { prop: string; value: string }[]
}

/** Styles that few people miss, and those of libraries for other browsers. */
const DISPENSABLE =
  /^(-|scrollbar-width|text-wrap|overflow-x: clip|contain-intrinsic-height|print-color-adjust|image-orientation|behavior)|subgrid|plus-lighter|progid|constant\(/

/** Runs in the browser. Returns the styles that it does not know, and an empty style for an unknown selector. */
function unknownStyles(rules: Rule[]) {
  // Units of time and angle and `fr` are no lengths, so `width` would reject them; they are listed
  // by hand. Others are tried out: `1vh` is accepted, `1dvh` is not.
  const isUnitKnown = (unit: string) => /^(m?s|deg|turn|fr)$/.test(unit) || CSS.supports('width', `1${unit}`)
  const isKnown = ({ prop, value }: Rule['styles'][number]) =>
    CSS.supports(prop, value) &&
    // The browser accepts all values with a `var()`, so look for new functions and units.
    !value.includes('color-mix(') &&
    Array.from(value.matchAll(/(?<![\w#.%-])[\d.]+([a-z]+)\b/g)).every(([, unit]) => isUnitKnown(unit!)) &&
    // Chromium 89 also accepts these values, but ignores them in flex boxes.
    !(/^(justify-content|align-items|align-self)$/.test(prop) && /^(end|right)$/.test(value))
  // Tests only the pseudo-classes and pseudo-elements in a selector; one without them counts as
  // known. A name with a bracket is tried with two arguments, because `:not(a)` is valid but
  // `:not(1)` is not, and `:nth-child(1)` is valid but `:nth-child(a)` is not.
  const isSelectorKnown = (selector: string) =>
    (selector.match(/::?[a-z][a-z-]+\(?/g) ?? []).every((name) =>
      (name.endsWith('(') ? [`${name}a)`, `${name}1)`] : [name]).some((part) => CSS.supports(`selector(${part})`)),
    )
  // Lets a prefixed property stand in for the plain one, and the reverse.
  const plain = (prop: string) => prop.replace('-webkit-', '')
  return rules.flatMap(({ selector, styles }) => {
    if (!isSelectorKnown(selector)) return { selector, prop: '', value: '' }
    // A property counts as covered if the same rule has one value for it that the browser knows.
    // With `height: 100vh; height: 100dvh`, the first is known, so the second is not reported.
    const known = new Set(styles.filter(isKnown).map(({ prop }) => plain(prop)))
    return styles.filter(({ prop }) => !known.has(plain(prop))).map((style) => ({ selector, ...style }))
  })
}

test('the browser knows all styles, or they have a fallback', async ({ browser }) => {
  // Reads the built stylesheets, so the demo build must exist; without the folder `readdirSync`
  // throws.
  const assets = join(projectRoot, 'dist/demo/assets')
  const rules: Rule[] = []
  const fallbacks = new Set<string>()
  for (const file of readdirSync(assets).filter((name) => name.endsWith('.css')))
    postcss.parse(readFileSync(join(assets, file))).walkRules((rule) => {
      const styles = rule.nodes.filter((node) => node.type === 'decl').map(({ prop, value }) => ({ prop, value }))
      const isFallback = (rule.parent as Partial<AtRule>).name === 'supports'
      if (isFallback) for (const { prop } of styles) fallbacks.add(`${rule.selector} ${prop}`)
      else rules.push({ selector: rule.selector, styles })
    })
  const page = await browser.newPage()
  // Runs after all files are read, so a fallback also counts if it stands in a later file than the
  // style it replaces.
  const unknown = (await page.evaluate(unknownStyles, rules))
    .filter(({ selector, prop }) => !fallbacks.has(`${selector} ${prop}`))
    .map(({ selector, prop, value }) => `${prop}: ${value} in ${selector}`)
  expect(unknown.filter((style) => !DISPENSABLE.test(style))).toEqual([])
})
