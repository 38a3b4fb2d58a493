import type { App } from '../../support/app'
import { expect, test } from '../../support/journey'

const PART_BROKEN = '加载出错了，请点击加载...'
const PAGE_BROKEN = '加载出错了，请重新加载...'

type Listing = { id: number; title: string }

const success = (data: unknown) => ({ status: 'success', code: 0, message: '', data })

/** Opens a listing whose record has those fields, the first time that it is asked for. */
async function openSpoilt(app: App, fields: object) {
  const [listing] = await app.read<Listing[]>('sale/list')
  await app.fault({ path: 'sale/get', times: 1, status: 200, body: success({ ...listing, ...fields }) })
  await app.open(`/sale/detail?id=${listing!.id}`)
}

/** The fault was reported; with that it is expected. */
async function reported(app: App) {
  await expect.poll(() => app.errors.join()).toContain('TypeError')
  app.errors.length = 0
}

test('a card that cannot be drawn says so between the others, until its row is replaced', async ({ app }) => {
  const [first, second] = await app.read<Listing[]>('sale/list')
  await app.fault({ path: 'sale/list', times: 1, status: 200, body: success([first, null, second]) })
  await app.open('/sale/list')
  for (const text of [first!.title, PART_BROKEN, second!.title]) await app.sees(text)
  await reported(app)
  await app.pullDown()
  await app.misses(PART_BROKEN)
})

test('a section that cannot be drawn leaves the rest of its page standing', async ({ app }) => {
  await openSpoilt(app, { special_label_title: [null] })
  for (const text of [PART_BROKEN, '房源描述', '帮我卖房']) await app.sees(text)
  await reported(app)
})

test('a page that cannot be drawn starts afresh from its error view', async ({ app }) => {
  await openSpoilt(app, { tujis: 5 })
  await app.sees(PAGE_BROKEN)
  await reported(app)
  await app.tap('刷新')
  await app.sees('房屋售价')
})

test('a start goes on without settings that do not come, and still takes a late answer', async ({ app }) => {
  await app.open('/sale/list')
  const release = await app.hold({ path: '/system_setting.json' })
  await app.page.reload()
  await app.at('saleList')
  await release()
  await app.sees('位置')
})
