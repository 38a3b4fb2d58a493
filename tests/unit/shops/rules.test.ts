/*
 * Checks the texts and the order that the sale and shop views derive from their records. The cases
 * call the views' functions directly with small records, so nothing is mounted or fetched. Most
 * spread `named` or `owner` and add only the fields that decide the result.
 */
import { describe, expect, test } from 'vitest'
import type { CommunityRecord } from '@/api/records/community'
import type { HouseRecord } from '@/api/records/house'
import { factRows, type Fact } from '@/utils/facts'
import * as school from '@/views/sale/school/components/school'
import { adviser, broker } from '@/views/shop/components/kinds'
import { ownPoster, projectPoster } from '@/views/shop/components/posters'
import { facts, trendOf } from '@/views/xiaoqu/components/community'

const named = { id: 1, title: '名称' }
/**
 * Builds the whole table and returns the content of the row with that label, or undefined if there
 * is none. `NoInfer` lets the table alone fix the row type, so the record is checked against it.
 */
const row = <Row>(table: Fact<Row>[], record: NoInfer<Row>, label: string) =>
  factRows(table, record).find(({ title }) => title === label)?.content

describe('a community', () => {
  test.for([
    ['住宅', '住宅'],
    ['shangpu', '临街门面'],
    ['xiezilou', '甲级商住楼xiezilou'],
  ])('of the kind %s', ([cate_type_title, text]) => {
    // All three titles are set in every case, so only `cate_type_title` decides which of them the
    // text uses.
    const kinds = { office_level_title: '甲级', office_type_title: '商住楼', shop_type_title: '临街门面' }
    expect(row(facts, { ...named, ...kinds, cate_type_title }, '物业类型')).toBe(text)
  })

  test('charts its last six prices, in the order of the record', () => {
    // The newest month comes first, so the six prices kept are those of months 6 to 1, and 80 and
    // 70 drop out.
    const houses_price = [8, 7, 6, 5, 4, 3, 2, 1].map((month) => ({ year: 2026, month, price: month * 10 }))
    const trend = trendOf({ ...named, houses_price } as CommunityRecord)
    expect(trend?.data).toEqual([60, 50, 40, 30, 20, 10])
    expect(trend?.categories[0]).toBe('2026.6')
    expect(trendOf({ ...named, houses_price: [] })).toBeUndefined()
  })
})

describe('a school', () => {
  test.for([
    [{ min_dj: 1, max_dj: 2 }, '1元/㎡ ~ 2元/㎡'],
    [{ max_dj: 2 }, '2元/㎡'],
    [{}, '待定'],
  ] as const)('priced %o', ([prices, text]) => {
    expect(row(school.facts, { ...named, ...prices }, '参考均价')).toBe(text)
  })

  test('ranks its communities by their listings; equal ones keep their order', () => {
    // Pairs of sale and rent counts, whose index becomes the id. The sum ranks them: ids 1 and 2
    // both have 9 and stay in that order, although id 2 has more sales.
    const counts = [
      [3, 0],
      [4, 5],
      [9, 0],
      [0, 0],
      [2, 3],
      [0, 1],
      [1, 1],
    ]
    const communities = counts.map(([sales_on_count, rents_on_count], id) => ({
      ...named,
      id,
      sales_on_count,
      rents_on_count,
    }))
    expect(school.byListings(communities).map(({ id }) => id)).toEqual([1, 2, 4, 0, 6, 5, 3])
  })
})

describe('a shop', () => {
  const owner = { id: 1, nickname: '陈静' }

  test('is shared under the name of its agency or of its first project', () => {
    const agency = { nickname: '安居经纪' }
    expect(broker.shareTitle({ ...owner, agency_id: 2, agency })).toMatch(/^我是安居经纪陈静，/)
    // An `agency_id` of 0 leaves the agency's name out, even though the record carries an agency.
    expect(broker.shareTitle({ ...owner, agency_id: 0, agency })).toMatch(/^我是陈静，/)
    expect(adviser.shareTitle(owner)).toBe(' 我是置业顾问陈静 -欢迎向我咨询')
  })

  test('has no unit on its poster behind a figure that is 0', () => {
    expect(ownPoster({ ...owner, sales: 3 }, broker.personal).priceData).toEqual([
      { title: '成交数量', value: 0, unit: '' },
      { title: '在售房源', value: 3, unit: '套' },
      { title: '获赞', value: 0, unit: '' },
    ])
  })

  test.for([
    [{ dj: 1, min_mj: 80, max_mj: 120 }, ['一房一价', '80-120㎡']],
    [{ max_mj: 120 }, ['待定', '120㎡']],
    [{ dj: 27000 }, ['27000元/㎡', '-']],
  ] as const)('the poster of a project %o', ([figures, texts]) => {
    const { priceData } = projectPoster({ ...named, dj_unit_title: '元/㎡', ...figures } as HouseRecord)
    // Only the price and the area are compared. A `dj` of 1 is shown as a text without a unit,
    // hence the default.
    expect(priceData?.slice(0, 2).map(({ value, unit = '' }) => `${value}${unit}`)).toEqual(texts)
  })
})
