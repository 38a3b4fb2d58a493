/** Area and prices that were typed into a publishing form are shown correctly everywhere. */
import { afterEach, expect, test } from 'vitest'
import { createApp, type Component } from 'vue'
import type { ListingType } from '@/api/records/listing'
import { rentRow, saleRow } from '@/components/v-map/rows'
import RentCard from '@/components/v-rent/rent-card.vue'
import SaleCard from '@/components/v-sale/sale-card.vue'
import { pageKey } from '@/runtime/page'
import { factRows } from '@/utils/facts'
import { detailInfoListData, type Listing } from '@/utils/listing'
import { listingCard } from '@/utils/listing-chat-card'
import { markets } from '@/utils/market'
import { inWords } from '@/utils/presenters'
import { editFormOf, formsOf } from '@/views/main/sale/components/kinds'
import { sharingOf } from '@/views/sale/components/detail/contact-and-share'
import { factsOf } from '@/views/sale/components/detail/facts'
import { kinds } from '@/views/sale/components/detail/kinds'
import { keyOf } from '../../../portal/city/sketching'
import { mountForms } from '../../support/mounted-form'
import { pageAt } from '../../support/unit'

afterEach(() => document.body.replaceChildren())

/**
 * The card is mounted outside the document, with the page it expects to be injected. The text is
 * read before unmounting, which empties the root.
 */
function drawn(card: Component, props: object) {
  const root = document.createElement('div')
  const app = createApp(card, { ...props }).provide(pageKey, pageAt('/sale/list'))
  app.mount(root)
  const text = root.textContent ?? ''
  app.unmount()
  return text
}

/**
 * Matches prices per ㎡, m² or 亩, in 元 or 万元. A yearly rent such as 3.75万元/年 does not match, so it
 * never counts as a unit price.
 */
const UNIT_PRICE = /[\d.]+万?元\/(㎡|m²|亩)/g

/** Returns, for each place that shows the listing, the missing texts and the unit prices. */
function readersOf(listing: Listing, market: ListingType, area: string, price: string) {
  const isSale = market === 'sales'
  const row = isSale ? saleRow(listing) : rentRow(listing)
  const chat = listingCard(listing, market)
  const texts = {
    page: [
      ...detailInfoListData(listing, market).map(({ value, unit }) => `${value}${unit}`),
      ...factRows(factsOf(listing, market), listing).map(({ content }) => content),
    ],
    card: [
      isSale
        ? drawn(SaleCard, { sale: listing, showBroker: false, showNumber: false })
        : drawn(RentCard, { rent: listing }),
    ],
    map: [row.facts, inWords(row.price!), row.note],
    chat: [chat.desc, chat.price],
    copied: sharingOf(listing, kinds[market]).copyData.lineData.map(({ title }) => title),
  }
  return Object.entries(texts).map(([reader, parts]) => {
    // Both spellings of the square metre are made one, because the readers differ in which they
    // use.
    const text = parts.join(' ').replaceAll('m²', '㎡')
    const missing = [area, price].filter((amount) => !text.includes(amount))
    // A correct reader gives its name and one unit price, such as 'map 320元/㎡'. A missing amount
    // adds 'no 12.5㎡'. The set merges repeats, so two different unit prices in one place both
    // remain and fail the comparison.
    return [reader, ...missing.map((amount) => `no ${amount}`), ...new Set(text.match(UNIT_PRICE))].join(' ')
  })
}

/**
 * The keys of typed are filled in the order they are written. Without a unitPrice, no place may
 * show one.
 */
type Case = [typed: Record<string, string>, area: string, price: string, unitPrice?: string]

/**
 * Two of area, unit price and total are typed and the third follows: 12.5 × 320 is 4000元, or 0.4万,
 * and 134.34万 over 89.56 is 15000. The second case types the price before the area.
 */
const byTheMetre: Case[] = [
  [{ mj: '12.5', dj: '320' }, '12.5㎡', '0.4万', '320元/㎡'],
  [{ dj: '3000', mj: '12.5' }, '12.5㎡', '3.75万', '3000元/㎡'],
  [{ mj: '89.56', zj: '134.34' }, '89.56㎡', '134.34万', '15000元/㎡'],
]
/**
 * For 亩, a unit price from ten thousand is written in 万: 3.75万 over 2.5 gives 1.5万, and 134340 is
 * cut to 13.43万. Below that it stays in 元, such as 400.
 */
const byTheMu: Case[] = [
  [{ mj: '10', dj: '400' }, '10亩', '0.4万', '400元/亩'],
  [{ zj: '3.75', mj: '2.5' }, '2.5亩', '3.75万', '1.5万元/亩'],
  [{ mj: '10', dj: '134340' }, '10亩', '134.34万', '13.43万元/亩'],
  [{ mj: '10', zj: '290' }, '10亩', '290万', '29万元/亩'],
]
const aYear: Case[] = ['0.4', '3.75', '134.34'].map((zj) => [{ zj, mj: '20' }, '20㎡', `${zj}万元/年`])

const forms = (['sales', 'rents'] as const).flatMap((market) =>
  formsOf(markets[market]).map((form) => ({ market, form })),
)
/**
 * A land form yields two rows, one for each unit of area, and any other form yields one. For rents
 * in 亩 the typed figures stay the same and only the expected area changes.
 */
const rows = forms.flatMap(({ market, form }) => {
  const own = { market, form, unit: '㎡', cases: market === 'sales' ? byTheMetre : aYear }
  const inMu = market === 'sales' ? byTheMu : aYear.map(([typed, , price]): Case => [typed, '20亩', price])
  return form.endsWith('_land') ? [own, { ...own, unit: '亩', cases: inMu }] : [own]
})

// The cases of a row build on each other: the first creates a listing and the later ones edit it.
// Figures of the case before are therefore still in the form, and an old unit price such as 3000
// must give way to the new 15000.
test.for(rows)('$form in $unit reads as it was typed, when new and after edits', async (row) => {
  const { market, form, unit, cases } = row
  const office = mountForms()
  await office.logIn('agent')
  const { key } = markets[market]
  // The newest listing comes first, which is why the saved one can be taken from index 0 below.
  const own = () => office.read<(Listing & Record<string, unknown>)[]>(`admin/${key}/list?p=100&order=id.desc`)
  // An existing listing of the same form supplies the other fields. Its id is taken off, so that
  // sending the form creates a new listing.
  const { id: _id, ...example } = (await own()).find((listing) => editFormOf(markets[market], listing) === form)!
  const units = { mj_unit: keyOf('mj_unit', unit), zj_unit: keyOf('zj_unit', '万元/年') }

  let record: Awaited<ReturnType<typeof own>>[0] | undefined
  for (const [typed, area, price, unitPrice] of cases) {
    // The three figures are reset to 0, or the example's own area and prices could pass for typed
    // ones.
    const start = record ? { record } : { defaultData: { ...example, ...units, zj: 0, mj: 0, dj: 0 } }
    const open = await office.open({ formName: form, ...start })
    // The area of land can be in either unit, so no unit may be fixed beside its field.
    expect(/㎡|m²/.test(open.field('mj').textContent!), 'a fixed unit beside the area').toBe(!form.endsWith('_land'))
    for (const [field, text] of Object.entries(typed)) await open.type(field, text)
    await open.send()
    open.close()

    record = (await own())[0]!
    // The listing is read again from the visitors' address rather than taken from the agent's
    // list, so the check covers what was really stored.
    const listing = await office.read<Listing>(`${key}/get?id=${record.id}`)
    const priced = unitPrice ? ` ${unitPrice}` : ''
    // The order must be that of the keys in readersOf. The chat card shows area and price, but no
    // unit price.
    const everywhere = [`page${priced}`, `card${priced}`, `map${priced}`, 'chat', `copied${priced}`]
    expect(readersOf(listing, market, area, price)).toEqual(everywhere)
  }
})

// A unit that was typed is not doubled: '18层' still gives 共18层. A single floor becomes a level
// such as 低层, a range of floors stays as typed, the blank before m goes, and ㎡ reads m².
test.for<[market: ListingType, form: string, typed: Record<string, string>, shown: Record<string, string>]>([
  ['sales', 'sale', { szlc: '5', zlc: '18层' }, { 楼层: '低层/共18层' }],
  ['rents', 'rent_shop', { szlc: '1-2层', zlc: '6' }, { 楼层: '1-2层/共6层' }],
  [
    'sales',
    'sale_store',
    { service_voltage: '380伏', car_limit: '9.6-13 m', floor_bearing: '2-3t/㎡' },
    { 电压: '380伏', 进车: '9.6-13m', 承重: '2-3t/m²' },
  ],
])('%s: in %s, ranges and units may be typed', async ([market, formName, typed, shown]) => {
  const office = mountForms()
  await office.logIn('agent')
  const { key } = markets[market]
  const own = () => office.read<(Listing & Record<string, unknown>)[]>(`admin/${key}/list?p=100&order=id.desc`)
  const { id: _id, ...example } = (await own()).find((listing) => editFormOf(markets[market], listing) === formName)!
  const open = await office.open({ formName: formName as ReturnType<typeof editFormOf>, defaultData: example })
  for (const [field, text] of Object.entries(typed)) await open.type(field, text)
  await open.send()
  open.close()

  const listing = await office.read<Listing>(`${key}/get?id=${(await own())[0]!.id}`)
  const rows = factRows(factsOf(listing, market), listing).map(({ title, content }) => [title, content])
  // Only the titles named in the case are compared; the listing has other facts too.
  expect(Object.fromEntries(rows)).toMatchObject(shown)
})
