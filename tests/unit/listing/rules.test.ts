/*
 * Checks how a listing record becomes what its detail page, chat card and recommendations show.
 * The tests build a small record, pass it with its market (sales or rents) through the helpers,
 * and compare exact labels, values, filters or route names. Most cases vary the category or leave
 * fields out, since these decide which rows appear and which fallback text replaces a value. The
 * last two tests cover the current tab of a page with sections and the address inside an embed
 * code.
 */
import { describe, expect, test } from 'vitest'
import type { ListingType } from '@/api/records/listing'
import type { ShareUserData } from '@/api/records/user'
import { tabAt } from '@/mixin/sticky-to'
import { trendBounds, trendOption } from '@/utils/chart-options'
import { factRows } from '@/utils/facts'
import { yuegongComputer, is_valid_data, detailInfoListData, chartDataReload, type Listing } from '@/utils/listing'
import { listingCard } from '@/utils/listing-chat-card'
import { markets } from '@/utils/market'
import { embeddedAddress } from '@/utils/media'
import { factsOf } from '@/views/sale/components/detail/facts'
import { personalScope, siteScope } from '@/views/sale/components/detail/related'

type Fields = Partial<Listing>
/**
 * The id 7 and this title are defaults that a case can override; the chat card test relies on the
 * id for its paths.
 */
const listing = (fields: Fields): Listing => ({ id: 7, title: '滨江花园', ...fields })
/**
 * The same fields go in twice, once to pick the facts for the market and once to fill their rows.
 */
const rowsOf = (fields: Fields, market: ListingType) => factRows(factsOf(listing(fields), market), listing(fields))
const rooms = { shi_title: '3室', ting_title: '2厅', wei_title: '1卫' }
const transfer = { cate_type: 'rent_shangpu', flow_type: 'flow_type_zhuanrang' } as const

// A price that is absent or 0.00 reads 面议, while an absent area reads a dash. The middle figure
// changes with the category: layout for homes, use for land, unit price for sale_sp, and the
// transfer fee or starting lease for some rentals. A sales record with the category rent_shangpu
// still gets the layout.
test.each<[ListingType, Fields, string]>([
  ['sales', { zj: 286, mj: '118.5', ...rooms }, '房屋售价286万 房屋户型3室2厅 建筑面积118.5㎡'],
  ['sales', { zj: '0.00' }, '房屋售价面议 房屋户型 建筑面积-'],
  ['sales', { cate_type: 'sale_tudi', dj: 900, land_use_title: '耕地' }, '房屋售价面议 土地用途耕地 建筑面积-'],
  ['sales', { cate_type: 'sale_sp' }, '房屋售价面议 单价暂无 建筑面积-'],
  ['sales', { cate_type: 'rent_shangpu', ...rooms }, '房屋售价面议 房屋户型3室2厅 建筑面积-'],
  ['rents', { ...transfer, zj: 3, zj_unit_title: '元/㎡/天' }, '出租价格3元/㎡/天 转让费无 建筑面积-'],
  ['rents', { ...transfer, transfer_fee: 8 }, '出租价格面议 转让费8万 建筑面积-'],
  ['rents', { cate_type: 'rent_park', qzq: 6 }, '出租价格面议 起租期6个月 建筑面积-'],
])('the figures of %s %o', (market, fields, expected) => {
  const tiles = detailInfoListData(listing(fields), market)
  expect(tiles.map(({ title, value, unit }) => `${title}${value}${unit}`).join(' ')).toBe(expected)
})

// The string '0' has to count like the number 0, and a deal date turns an invalid listing from
// state 2 into state 1.
test.each<[Fields, number]>([
  [{ is_valid: 1 }, 0],
  [{ is_valid: '0' }, 2],
  [{ is_valid: 0, date_deal: '2026-01-01' }, 1],
])('the state of %o', (fields, state) => expect(is_valid_data(listing(fields))).toBe(state))

test('land keeps the unit that it was measured in', () => {
  const land = listing({ cate_type: 'sale_tudi', mj: 10, mj_unit_title: '亩' })
  // The area is the third tile, hence index 2.
  expect(detailInfoListData(land, 'sales')[2]).toMatchObject({ title: '建筑面积', value: '10', unit: '亩' })
  expect(listingCard(land, 'sales').desc).toBe('10亩')
})

test('the chat card contains the price with its unit and the path of the page', () => {
  expect(listingCard(listing({ zj: 3000, zj_unit_title: '元/月', mj: 89, ...rooms }), 'rents')).toMatchObject({
    tag: '出租',
    desc: '3室2厅1卫89㎡',
    price: '3000元/月',
    path: '/rent/detail?id=7',
  })
  // Without room titles the description shrinks to the area, and without a price the card says 面议
  // with no unit.
  expect(listingCard(listing({ mj: 89 }), 'sales')).toMatchObject({
    desc: '89㎡',
    price: '面议',
    path: '/sale/detail?id=7',
  })
})

// Three tenths of 100 leave a loan of 70, which costs 3715.09 a month over thirty years at 4.9%.
// Payments are cut, not rounded: a loan of 59.5 costs 3157.83 and shows 3157. A down payment set
// on the listing replaces the whole estimate, and sale_sp without one gets no text at all, nor
// does a price of 0 or a rate that is not a number.
test.each<[Fields, number, string]>([
  [{ zj: 100 }, 4.9, '首付约30万，月供约3715元'],
  [{ zj: '85' }, 4.9, '首付约25万，月供约3157元'],
  [{ zj: 0.4 }, 4.9, '首付约0.12万，月供约14元'],
  [{ zj: 100, down_payment: 20 }, 4.9, '首付约20%起'],
  [{ zj: 100, cate_type: 'sale_sp' }, 4.9, ''],
  [{ zj: 100, cate_type: 'sale_sp', down_payment: 50 }, 4.9, '首付约50%起'],
  [{ zj: 100, cate_type: 'sale_gy' }, 4.9, '首付约30万，月供约3715元'],
  [{ zj: 0 }, 4.9, ''],
  [{ zj: 100 }, NaN, ''],
])('the budget of %o at a rate of %d', (fields, rate, text) => {
  expect(yuegongComputer(listing(fields), { rate, tenths: 3 })).toBe(text)
})

// At most the last six prices are charted, so eight prices lose their first two. The change
// compares the last two: 100 to 105 gives 5, and a single price gives 0.
test.each([
  [[1, 2, 3, 4, 5, 6, 100, 105], 6, 5],
  [[100, 98], 2, -2],
  [[100], 1, 0],
])('the trend of the prices %j', (prices, points, change) => {
  const community = { id: 1, title: '', houses_price: prices.map((dj) => ({ dj, date_add: '' })) }
  const { chartData, monthTendency } = chartDataReload(listing({ community }))
  expect([chartData.data, monthTendency]).toEqual([prices.slice(-points), change])
})

// The lower bound is about half the lowest price, 120 giving 60 and 301 giving 150. An empty
// series must give no bounds at all.
test('the axis of a trend', () => {
  expect([[120, 150, 180], [301, 350], []].map(trendBounds)).toEqual([
    { min: 60, max: 240 },
    { min: 150, max: 500 },
    {},
  ])
})

test('a price chart has a gap for a month without a price, but 0 for one without deals', () => {
  const data = ['26000', 0, 27000]
  // The cast names just the parts that the assertions read.
  const perHome = trendOption({ data }, '万/套') as {
    yAxis: object
    tooltip: { valueFormatter(value: number): string }
  }
  // The zero becomes null and does not pull the axis down: its minimum of 13000 is half of 26000.
  // Prices that arrive as strings are turned into numbers.
  expect(perHome).toMatchObject({
    yAxis: { min: 13000, name: '房价 (万/套)' },
    series: [{ data: [26000, null, 27000] }],
  })
  expect(perHome.tooltip.valueFormatter(320)).toBe('320.0万')
  expect(trendOption({ data }, '套', '成交')).toMatchObject({ series: [{ data: [26000, 0, 27000] }] })
})

describe('fact rows', () => {
  const shop_type_title = [{ title: '临街' }]
  // These labels are shared by several categories and are listed in display order, because the
  // test compares the order of the rows as well.
  const hall = '起租 楼层 首层高'
  const plant = '结构 新旧 环评 土地 电压 承重 消防'
  const warehouse = '结构 土地 电压 进车 承重 消防 保税仓 地坪 卸货 装卸'

  // Some rows appear even without a value, others need one. A value of 0 counts as present: szlc 0
  // adds the floor row to a warehouse for sale, and community_id 0 keeps the community row. For
  // shops to rent, flow_type swaps the remaining lease for the rent-free period.
  test.each<[ListingType, Fields, string]>([
    [
      'sales',
      { dj: 1, shop_type_title, verify_code_number: 'A', community_id: 1, community_title: '园' },
      '单价 发布 朝向 楼层 装修 房龄 建筑 梯比 权属 抵押 房本 产权 看房 核验码 预算 小区 地址',
    ],
    ['sales', { cate_type: 'sale_xzl' }, '发布 朝向 楼层 装修 房龄 预收 产权 看房 注册 分割 得房率 预算 地址'],
    [
      'sales',
      { cate_type: 'sale_sp' },
      '发布 朝向 楼层 装修 房龄 预收 产权 看房 经营 面宽 层高 进深 行业 客群 预算 地址',
    ],
    ['sales', { cate_type: 'sale_tudi' }, '发布 用途 来源 所有权 使用权 年限 带看费 预算 地址'],
    ['sales', { cate_type: 'sale_park', shop_type_title }, '类型 发布 预算 地址'],
    ['sales', { cate_type: 'sale_plant' }, `发布 ${plant} 预算 地址`],
    ['sales', { cate_type: 'sale_store' }, `发布 ${warehouse} 预算 地址`],
    ['sales', { cate_type: 'sale_store', szlc: 0, first_layer_height: 6 }, `发布 楼层 首层高 ${warehouse} 预算 地址`],
    ['rents', { community_id: 0, community_title: '园' }, '发布 小区 地址'],
    ['rents', { ...rooms, cx_title: '南', szlc: 3, zlc: 11, zxcd_title: '精装修' }, '发布 户型 朝向 楼层 装修 地址'],
    ['rents', { ...transfer, flow_type: 'flow_type_chuzu', mzq: 2 }, '发布 免租期 经营 面宽 层高 进深 行业 客流 地址'],
    ['rents', transfer, '租期剩 发布 经营 面宽 层高 进深 行业 客流 地址'],
    [
      'rents',
      { cate_type: 'rent_tudi', condo_tour_discount: '免' },
      '发布 用途 来源 所有权 使用权 流转年 带看费 说明 地址',
    ],
    ['rents', { cate_type: 'rent_plant' }, `发布 ${hall} ${plant} 地址`],
    ['rents', { cate_type: 'rent_store' }, `发布 ${hall} ${warehouse} 地址`],
    ['rents', { cate_type: 'rent_xiezilou', shop_type: ['danchunxingxiezilou'] }, '发布 级别 注册 分割 起租 楼栋 地址'],
    [
      'rents',
      { cate_type: 'rent_xiezilou', office_level_title: '甲级', office_publish_type: 'lianhebangong' },
      '发布 注册 分割 起租 楼栋 房型 品牌 可租量 地址',
    ],
  ])('of %s %o', (market, fields, labels) => {
    expect(rowsOf(fields, market).map((row) => row.title)).toEqual(labels.split(' '))
  })

  test.each<[ListingType, Fields, string, string]>([
    ['sales', {}, '看房', '提前预约随时可看'],
    ['sales', { address: '长河街1号' }, '地址', '长河街1号'],
    ['sales', { region_title: '滨江区', address: '长河街1号' }, '地址', '滨江区 - 长河街1号'],
    ['sales', { cate_type: 'sale_tudi', condo_tour_price: '0' }, '带看费', '面议'],
    ['sales', { cate_type: 'sale_tudi', all_warrant: '1' }, '所有权', '有'],
    ['sales', { cate_type: 'sale_store', service_voltage: '0' }, '电压', '-'],
    ['sales', { cate_type: 'sale_store' }, '保税仓', '是'],
    ['rents', { cate_type: 'rent_store', szlc: '0' }, '楼层', '单层'],
    ['rents', { cate_type: 'rent_store' }, '楼层', '多层'],
    ['rents', { created_at: '2026-03-05 10:00:00' }, '发布', '2026.03.05'],
  ])('of %s %o: %s reads %s', (market, fields, label, value) => {
    // A row that is absent yields undefined here, so these cases also prove that the row exists.
    expect(rowsOf(fields, market).find((row) => row.title === label)?.content).toBe(value)
  })

  test.each([
    ['https://example.com/check', 'webviewWebview'],
    ['javascript:alert(1)', undefined],
    ['', undefined],
  ])('a verification code with the address %j leads to %s', (verify_code_url, name) => {
    // A javascript address must not become a link, so the row has no url to follow.
    const rows = rowsOf({ verify_code_number: 'A', verify_code_url }, 'sales')
    expect((rows.find((row) => row.title === '核验码')?.url as { name?: string } | undefined)?.name).toBe(name)
  })
})

describe('recommendations', () => {
  // The sharer outranks the query: member 9 wins over user_id 3. Without a sharer, user_id is used
  // before company_id.
  test.each([
    ['agent', {}, { user_id: 9 }, 'shopBrokerDetail'],
    ['agency', {}, { company_id: 9 }, 'shopCompanyDetail'],
    ['member', { user_id: '3' }, { user_id: 9 }, 'rentList'],
    ['', { user_id: '3', company_id: '4' }, { user_id: '3' }, 'rentList'],
    ['', { company_id: '4' }, { company_id: '4' }, 'shopCompanyDetail'],
  ])('for the sharer %j and the query %o', (type, query, filter, name) => {
    // An empty type stands for a page opened without a sharer.
    const sharer = type ? ({ id: 9, account_type_key: type } as ShareUserData) : undefined
    expect(personalScope('rentList', query, sharer)).toMatchObject({ filter, moreUrl: { name } })
  })

  // The rule changes the filter alone; the link to more listings stays the same for all three.
  test.each([
    ['self', { user_id: 11 }],
    ['cate', { cate_type: 'lk:sale_sp' }],
    ['none', {}],
  ])('by the rule %s', (rule, filter) => {
    const scope = siteScope(markets.sales, listing({ user_id: 11, cate_type: 'sale_sp' }), rule)
    expect(scope).toEqual({ filter, moreUrl: { name: 'saleShangyeSplist' } })
  })

  // The transfer flow leads to a list of its own for rent_shangpu, and a category without its own
  // list falls back to rentList.
  test.each<[Fields, string]>([
    [{ cate_type: 'rent_shangpu', flow_type: 'flow_type_zhuanrang' }, 'rentShangyeSyzrlist'],
    [{ cate_type: 'rent_shangpu', flow_type: 'flow_type_chuzu' }, 'rentShangyeSplist'],
    [{ cate_type: 'rent_plant', flow_type: 'flow_type_chuzu' }, 'rentShangyePlant'],
    [{ cate_type: 'zhuzhai', flow_type: 'flow_type_chuzu' }, 'rentList'],
  ])('more like %o are on %s', (fields, name) => {
    expect(siteScope(markets.rents, listing(fields)).moreUrl).toEqual({ name })
  })
})

test('a tab without a section is never the current one', () => {
  // NaN marks a tab without a section and keeps its place in the array, so position 950 still
  // gives index 2. Every comparison with NaN is false, which a search for the last section passed
  // has to allow for.
  expect([300, 950].map((top) => tabAt(top, [190, NaN, 900, NaN, NaN]))).toEqual([0, 2])
})

// The entity &amp; has to be decoded, or the second parameter would be named amp;b.
test.each([
  ['<iframe src="https://v.example.com/p?a=1&amp;b=2" allowfullscreen>', 'https://v.example.com/p?a=1&b=2'],
  ['<embed src="javascript:httpTrap()">', undefined],
])('the address in %s', (code, address) => expect(embeddedAddress(code)).toBe(address))
