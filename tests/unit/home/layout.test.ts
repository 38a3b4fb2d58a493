/*
 * Checks how the site's settings become the layout of the home page: which blocks and tabs appear,
 * in which order, and which push spaces are requested for them. `layoutOf` lets the tests name
 * settings without their common prefix, and the result is compared only in the fields that matter.
 * The last test covers the price rows, which are built separately from the layout.
 */
import { expect, test } from 'vitest'
import type { SettingValue } from '@/api'
import { homeLayout, SPACES } from '@/views/pages/components/home/layout'
import { monthLabel, priceRows } from '@/views/pages/components/home/prices'

const named = (name: string) => `control_mobile_index_${name}`
const sort = (...entries: string[]) => entries.map(named)

function layoutOf(fields: Record<string, SettingValue>, askSwitch = '1') {
  return homeLayout(Object.fromEntries(Object.entries(fields).map(([name, value]) => [named(name), value])), askSwitch)
}

const HOUSES = 'space_mi_1607655448'
const SALES = 'space_mi_1607655472'
const NEWS = 'space_mi_1625451177'

test('an empty group leaves the icons alone on the page', () => {
  expect(layoutOf({})).toMatchObject({ search: false, banner: false, blocks: [], listTabs: [], blockSpaces: [] })
})

test('push spaces are requested in reverse order, and adverts only for requested blocks', () => {
  // Rent is styled as a tab here, so its space is missing from the requested ones.
  const { blockSpaces, advertSpaces } = layoutOf({
    toutiao: 1,
    broker_open: '1',
    house_open: '1',
    sale_open: '1',
    sale_style: 'scroll',
    rent_open: '1',
    rent_style: 'tab',
    news_switch: '1',
    self_alone: '甲|a\n乙|b|rent',
  })
  expect(blockSpaces).toEqual(['b', 'a', NEWS, SALES, HOUSES, SPACES.broker, SPACES.headlines])
  expect(advertSpaces).toEqual(['space_mi_1616126649', 'space_mi_1616126594', SPACES.quickRow])
})

test("the site's own blocks are first, and its own tabs are at their position in the sort list", () => {
  // A standalone line needs a space id, so the one with only a title is dropped, and without a
  // type it counts as `houses`. A tab line needs exactly three parts, which leaves only 丙. `rent`
  // is off and `unknown` has no module, so both vanish from the order.
  const fields = {
    house_open: '1',
    house_style: 'tab',
    sale_open: '1',
    sale_style: 'tab',
    news_switch: '1',
    news_style: 'scroll',
    rent_open: '0',
    self_alone: '甲|a\n只有标题\n乙|b|rent\r\n',
    self_tab: '两栏|c\n丙|d|sale\n四栏|e|sale|x',
  }
  const { blocks, listTabs } = layoutOf({
    ...fields,
    sort: sort('sale', 'news', 'rent', 'unknown', 'self_tab', 'house'),
  })
  expect(blocks).toMatchObject([
    { title: '甲', space_uid: 'a', key: 'houses', style: 'alone' },
    { title: '乙', space_uid: 'b', key: 'rent', style: 'alone' },
    { space_uid: NEWS, key: 'news', style: 'scroll' },
  ])
  expect(listTabs.map(({ title }) => title)).toEqual(['热门二手房', '丙', '新房优选'])
  // A given sort list also selects: the sale tab and the site's own tab are on but not listed, so
  // only the house tab remains.
  expect(layoutOf({ ...fields, sort: sort('house') }).listTabs).toHaveLength(1)
})

test('either switch places a block, but only its own has it fetched', () => {
  // Houses are fetched by `house_open` and news by `news_switch`. Each has only the other kind of
  // switch on here, so both are placed but no space is requested.
  const layout = layoutOf({ house_switch: '1', news_open: '1', sort: sort('house', 'news') })
  expect(layout.blocks.map(({ key }) => key)).toEqual(['houses', 'news'])
  expect(layout.blockSpaces).toEqual([])
})

test.each(['alone', 'tab'])('questions as "%s" need the module to be on', (ask_style) => {
  const fields = { ask_open: '1', ask_style, sort: sort('ask') }
  const { blocks, listTabs } = layoutOf(fields)
  expect([...blocks, ...listTabs]).toHaveLength(1)
  expect(layoutOf(fields, '0')).toMatchObject({ blocks: [], listTabs: [], blockSpaces: [] })
})

test('headlines show only in the price region, and are fetched even without it', () => {
  expect(layoutOf({ toutiao: '1' })).toMatchObject({ headlines: false, blockSpaces: [SPACES.headlines] })
  expect(layoutOf({ toutiao: '1', price: '1', price_type: 'houses' })).toMatchObject({
    headlines: true,
    priceTypes: [],
  })
  // `quick_navs_switch` has no prefix, so this calls `homeLayout` directly. It opens the region
  // just as `price` does.
  expect(homeLayout({ [named('toutiao')]: '1', quick_navs_switch: 1 }, '1').headlines).toBe(true)
})

test("price rows follow the site's order and omit unknown ones, and a missing price has no unit", () => {
  // `constructor` is in the order because every plain object inherits that name, and a careless
  // lookup would find it. A ratio of 0 is kept, while `sales` has no price and so gets neither
  // unit nor ratio.
  const prices = { month: 3, houses_dj: 9, houses_ratio: 0, sales_price_deal: '7', sales_price_deal_ratio: -2.5 }
  expect(priceRows(['sales_deal_price', 'constructor', 'houses', 'sales'], prices)).toEqual([
    { title: '成交均价', price: { amount: '7', unit: '元/㎡' }, ratio: -2.5 },
    { title: '新房均价', price: { amount: '9', unit: '元/㎡' }, ratio: 0 },
    { title: '二手均价', price: { amount: '-' } },
  ])
  expect([monthLabel({ year: 2026, month: 3 }), monthLabel({})]).toEqual(['2026年3月', ''])
})
