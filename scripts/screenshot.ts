/** `npm run screenshot -- /sale/list /main/index --as agent --small --scroll 600`: pictures of pages, in `screenshots/`. */
import { parseArgs } from 'node:util'
import { App, launchBrowser } from '../tests/support/app'
import { buildIfChanged } from './build'

const { positionals: addresses, values } = parseArgs({
  allowPositionals: true,
  options: { as: { type: 'string' }, small: { type: 'boolean' }, scroll: { type: 'string' } },
})

const build = addresses.some((address) => address.startsWith('/bench/')) ? 'bench' : 'demo'
await buildIfChanged(build)
const browser = await launchBrowser()
const app = await App.start(browser, build)

for (const address of addresses) {
  await app.open(address, values)
  if (values.scroll) {
    await app.page.waitForLoadState('networkidle')
    await app.scroll(Number(values.scroll))
  }
  const file = `screenshots/${address.replace(/\W+/g, '-').replace(/^-|-$/g, '') || 'home'}.png`
  await app.screenshot(file)
  console.log(file)
}

app.errors.forEach((error) => console.error(error))
await app.close()
await browser.close()
