import { handles } from '../../../portal'
import { cases } from '../../../portal/city/cases'
import type { App } from '../../support/app'
import { expect, releaseTest as test } from '../../support/journey'

/** Serves the portal at the URLs of `.env.example`. As on a phone, the app's own origin then only has the app's files. */
async function movePortal(app: App, page: App['page']) {
  await page.route(
    ({ origin, pathname }) => origin === app.url && handles(pathname),
    (route) => route.abort(),
  )
  await page.route('https://*.example.com/**', async (route) => {
    const { pathname, search } = new URL(route.request().url())
    const response = await route.fetch({ url: app.url + pathname + search })
    const isJson = response.headers()['content-type'] === 'application/json'
    await route.fulfill({
      response,
      headers: { ...response.headers(), 'access-control-allow-origin': '*' },
      body: isJson ? (await response.text()).replaceAll(app.url, 'https://www.example.com') : undefined,
    })
  })
}

for (const { address, shows, as } of [
  { address: '/', shows: '滨江花园 通透四房' },
  { address: `/house/detail?id=${cases.house.complete}`, shows: '楼盘推荐' },
  { address: '/com/download', shows: 'Android下载' },
  { address: '/main/index', shows: '林晓', as: 'agent' },
])
  test(`the release build opens ${address} without an error on the console`, async ({ app }) => {
    await app.open(address, {
      as,
      native: 'android',
      // Without a key, the app does not connect to the real chat service.
      settings: { 'env.im_app_key': '' },
      prepare: (page) => movePortal(app, page),
    })
    await app.sees(shows)
    await app.unroll()
    expect(app.complaints).toEqual([])
  })
