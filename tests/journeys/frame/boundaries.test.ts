/*
 * Gives the app responses with values of the wrong type and checks how far the damage spreads: to
 * one card, one section, a page or a tab. The faulty listing responses are served once, so a
 * reload gets the real data. Each such test then calls reported, which waits for the TypeError and
 * empties the shared list of errors. The last test delays the site's settings instead.
 */
import type { App } from '../../support/app'
import { answerChanged } from '../../support/form'
import { expect, test } from '../../support/journey'
import { openPages, openTab } from '../../support/steps'

const PART_BROKEN = '加载出错了，请点击加载...'
const PAGE_BROKEN = '加载出错了，请重新加载...'

type Listing = { id: number; title: string }

const success = (data: unknown) => ({ status: 'success', code: 0, message: '', data })

/** Opens a listing whose first response contains invalid fields. */
async function openSpoilt(app: App, fields: object) {
  const [listing] = await app.read<Listing[]>('sale/list')
  // The given fields come last in the spread and so replace those of a real listing, while its id
  // still fits the address opened below.
  await app.fault({ path: 'sale/get', times: 1, status: 200, body: success({ ...listing, ...fields }) })
  await app.open(`/sale/detail?id=${listing!.id}`)
}

/** Expects an error report, and removes it, because the journey would fail otherwise. */
async function reported(app: App) {
  await expect.poll(() => app.errors.join()).toContain('TypeError')
  app.errors.length = 0
}

test('a card that fails to render shows an error between the others, until the list is reloaded', async ({ app }) => {
  const [first, second] = await app.read<Listing[]>('sale/list')
  // Reading a field of null throws a TypeError, so only the card between the two real listings
  // breaks.
  await app.fault({ path: 'sale/list', times: 1, status: 200, body: success([first, null, second]) })
  await app.open('/sale/list')
  for (const text of [first!.title, PART_BROKEN, second!.title]) await app.sees(text)
  await reported(app)
  await app.pullDown()
  await app.misses(PART_BROKEN)
})

test('a section that fails to render does not affect the rest of the page', async ({ app }) => {
  await openSpoilt(app, { special_label_title: [null] })
  for (const text of [PART_BROKEN, '房源描述', '帮我卖房']) await app.sees(text)
  await reported(app)
})

test('a page that fails to render can be reloaded', async ({ app }) => {
  await openSpoilt(app, { tujis: 5 })
  await app.sees(PAGE_BROKEN)
  await reported(app)
  await app.tap('刷新')
  await app.sees('房屋售价')
})

test('a tab that fails to render is not kept when the user leaves it', async ({ app }) => {
  await app.open('/', { as: 'agent' })
  // An object that cannot be converted to a string.
  await answerChanged(app, 'user/profile', { date_top: { toString: 0, valueOf: 0 } }, 'agent')
  await openTab(app, '我的')
  await app.sees(PAGE_BROKEN)
  await reported(app)
  await app.tap('返回')
  await app.at('indexIndex')
  // The broken tab must be gone from the open pages, not merely hidden behind the first one.
  expect(await openPages(app)).toEqual(['indexIndex'])
})

test("the app starts without the site's settings if they are slow, and applies them when they arrive", async ({
  app,
}) => {
  await app.open('/sale/list')
  const release = await app.hold({ path: '/system_setting.json' })
  await app.page.reload()
  // The list has to appear while the settings are still held back.
  await app.at('saleList')
  await release()
  await app.sees('位置')
})
