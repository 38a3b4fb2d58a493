/*
 * Splits the route table into batches and runs one test for each, which loads every address of its
 * batch in full and compares the first page shown and the titles set with the route's entry. A
 * script that runs ahead of the page's own code records both, since a redirect could replace the
 * first page before the test looks.
 */
import { routeTable } from '../../../src/router/routes'
import { expect, test } from '../../support/journey'

const BATCH = 40

const routes = Object.entries(routeTable)
/**
 * The last batch takes the remainder: 85 routes would give batches of 40, 40 and 5.
 */
const batches = Array.from({ length: Math.ceil(routes.length / BATCH) }, (_, index) =>
  routes.slice(index * BATCH, (index + 1) * BATCH),
)

/** Notes the first page that the app shows and its first title, before the page changes either. */
function watchFirstPage() {
  new MutationObserver((_changes, observer) => {
    const page = document.querySelector<HTMLElement>('.page[data-shown=true]')
    if (!page) return
    observer.disconnect()
    Object.assign(window, { firstPage: page.dataset.page })
  }).observe(document, { subtree: true, childList: true })

  const title = Object.getOwnPropertyDescriptor(Document.prototype, 'title')!
  const titles: string[] = []
  Object.assign(window, { titles })
  // The property on `document` itself hides the one of the prototype, so the setter can note each
  // text and still pass it on.
  Object.defineProperty(document, 'title', {
    get: title.get,
    set(text) {
      titles.push(text)
      title.set!.call(document, text)
    },
  })
}

test.for(batches.map((batch) => ({ from: batch[0]![0], batch })))(
  'every address opens through the guard under its title, from $from',
  async ({ batch }, { app }) => {
    // `localStorage` belongs to an origin, so a page of the app must be open before the loop can
    // write the account.
    await app.open('/com/error/404')
    await app.page.addInitScript(watchFirstPage)

    for (const [name, { path, meta, style }] of batch) {
      await app.page.evaluate(
        (account) =>
          (localStorage.xcxautologin = JSON.stringify({
            value: account && `demo-${account}`,
            time: Date.now() + 60_000,
          })),
        meta.rules ? (meta.group?.[0] ?? 'member') : '',
      )
      await app.page.goto(app.url + path)
      const first = await app.page.waitForFunction('window.firstPage && { name: firstPage, titles }')
      expect
        .soft(await first.jsonValue())
        .toEqual({ name, titles: expect.arrayContaining([style.navigationBarTitleText || 'Tenvara']) })
    }
  },
)
