/*
 * Checks the texts for prices and areas of projects, floor plans, special rooms and listings, and
 * that their unit is written in one place only. The price functions return parts, which `inWords`
 * joins into the text compared here. The same markers recur throughout: a price of 1 means each
 * home has its own price, and 0 or nothing means undecided.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { describe, expect, test } from 'vitest'
import type { ListingRecord, ListingType, SaleRecord } from '@/api/records/listing'
import { mainPlans, posterFigures } from '@/utils/house'
import {
  builtArea,
  housePlace,
  housePrice,
  inTwoSigns,
  inWords,
  listingArea,
  listingPrice,
  managedPrice,
  plainHousePrice,
  planArea,
  planPrice,
  planTotal,
  specialCardPrice,
  specialPrice,
  unitPrice,
} from '@/utils/presenters'

test('no other file of the app has a square metre of its own', () => {
  // Comments are removed first, as they may name the unit. The `s` flag lets block comments span
  // lines, and line comments count only at the start of a line, so a unit in a trailing comment
  // would still be reported.
  const comments = /\/\*.*?\*\/|<!--.*?-->|^ *\/\/.*?$/gms
  const writesUnit = (file: string) =>
    /\.(?:ts|vue)$/.test(file) && /㎡|m²|m&sup2;/.test(readFileSync(`src/${file}`, 'utf8').replace(comments, ''))
  expect(readdirSync('src', { encoding: 'utf8', recursive: true }).filter(writesUnit)).toEqual([
    join('utils', 'presenters.ts'),
  ])
})

const average = { dj_type_title: '均价', dj_unit_title: '元/㎡' }
const whole = { dj_type_title: '总价', dj_unit_title: '万/套' }

// Without a type of price the full form shows the bare number, while the plain form adds the usual
// unit. Text instead of a number is passed through with its unit.
test.each([
  [{ dj: 18500, ...average }, '均价18500元/㎡', '18500元/㎡'],
  [{ dj: '320.00', ...whole }, '总价320万/套', '320万/套'],
  [{ dj: 18500 }, '18500', '18500元/㎡'],
  [{ dj: '1', ...average }, '一房一价', '一房一价'],
  [{ dj: '0', ...average }, '待定', '待定'],
  [{ ...average }, '待定', '待定'],
  [{ dj: '面议', ...average }, '面议元/㎡', '面议元/㎡'],
])('the price of a project with %j is %s, and %s without the type of price', (house, text, plain) => {
  expect([housePrice(house), plainHousePrice(house)].map(inWords)).toEqual([text, plain])
})

// A bound that is empty or 0 counts as missing, and equal bounds are shown once.
test.each([
  [{ min_mj: 80, max_mj: '120' }, '建面80-120㎡'],
  [{ min_mj: 80, max_mj: '80' }, '建面80㎡'],
  [{ min_mj: '', max_mj: 120 }, '建面120㎡'],
  [{ min_mj: '0' }, ''],
])('a project with %j has "%s"', (house, text) => expect(builtArea(house)).toBe(text))

test('a place has no loose dash, and the main floor plans none either', () => {
  const places = [{ region_title: '滨江区', address: '江畔路' }, { address: '江畔路' }]
  expect(places.map(housePlace)).toEqual(['滨江区-江畔路', '江畔路'])
  expect(mainPlans({ zlhx: [{ mj: 89, shi_title: '3室' }, { shi_title: '4室' }] as never })).toBe('89㎡-3室 | 4室')
})

test.each([
  [{ dj: 1, max_mj: 120 }, '参考价格 一房一价', '户型面积 120㎡'],
  [{ dj: '0', ...average }, '均价 待定', '户型面积 -'],
  [{ dj: 18500, ...average, min_mj: 89, max_mj: 143 }, '均价 18500元/㎡', '户型面积 89-143㎡'],
])('the poster of a project with %j', (house, ...figures) => {
  const shown = posterFigures({ id: 1, title: '', ...house })
  expect(shown.slice(0, 2).map(({ title, value, unit = '' }) => `${title} ${value}${unit}`)).toEqual(figures)
})

// The total is price times area, here 20000 × 89.5 = 1,790,000. It is 0 where there is no real
// price, although a `dj` of 1 would otherwise give 89.
test.each([
  [{ dj: 20000, mj: '89.5' }, '20000元/㎡', '建面约89.5㎡', 1_790_000],
  [{ dj: 1, mj: 89 }, '一房一价', '建面约89㎡', 0],
  [{}, '待定', '建面约-', 0],
])('a floor plan with %j', (plan, price, area, total) => {
  expect([inWords(planPrice(plan)), planArea(plan), planTotal(plan)]).toEqual([price, area, total])
})

// The second argument of `specialPrice` replaces the word for an undecided price, as the last
// column shows.
test.each([
  [{ zj: 180 }, '180万/套', '180万', '180万'],
  [{ zj: '180.50' }, '180.5万/套', '180.5万', '180.5万'],
  [{ zj: '0.00' }, '待定', '待定', '-'],
])('a room at a special price with %j: on its card, in a chat, at its head', (room, ...texts) => {
  expect([specialCardPrice(room), specialPrice(room), specialPrice(room, '-')].map(inWords)).toEqual(texts)
})

describe('a listing', () => {
  const monthly = { zj: 3000, zj_unit_title: '元/月' }

  // Without a price the public text says negotiable, while the manager sees undecided. An office
  // rent without a unit stays a bare number in public, but the manager's text adds the unit per
  // square metre and month.
  test.each<[ListingType, Partial<ListingRecord>, string, string]>([
    ['sales', { zj: 286 }, '286万', '286万'],
    ['sales', { zj: '404.5' }, '404.5万', '404.5万'],
    ['sales', { zj: '0.00' }, '面议', '待定'],
    ['rents', monthly, '3000元/月', '3000元/月'],
    ['rents', { ...monthly, zj: '3200.00' }, '3200元/月', '3200元/月'],
    ['rents', { ...monthly, cate_type: 'rent_xiezilou' }, '3000元/月', '3000元/月'],
    ['rents', { zj: 60, cate_type: 'rent_xiezilou' }, '60', '60元/㎡/月'],
    ['rents', { ...monthly, zj: 0 }, '面议', '待定'],
  ])('of %s with %j costs %s, and for its manager %s', (market, listing, text, managed) => {
    expect([listingPrice(listing, market), managedPrice(listing, market)].map(inWords)).toEqual([text, managed])
  })

  // `inTwoSigns` writes the single sign ㎡ as m followed by ². Other units such as 亩 pass through,
  // and a unit sent as an HTML entity is decoded beforehand.
  test.each<[Partial<SaleRecord>, ...string[]]>([
    [{ mj: 118, dj: '24500.00' }, '118㎡', '118m²', '24500元/㎡', '24500元/m²'],
    [{ mj: 10, mj_unit_title: '亩', dj: '0' }, '10亩', '10亩', '-', '-'],
    [{ mj: 12, mj_unit_title: 'm&sup2;' }, '12m²', '12m²', '-', '-'],
    [{}, '-', '-', '-', '-'],
  ])('with %j, on cards and on the map', ({ dj, ...listing }, ...texts) => {
    const [area, price] = [listingArea(listing), unitPrice(dj)].map(inWords) as [string, string]
    expect([area, inTwoSigns(area), price, inTwoSigns(price)]).toEqual(texts)
  })
})
