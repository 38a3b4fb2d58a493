/*
 * Checks the texts that a project's page derives from raw fields: the tiles at the top, the titles
 * of the grid and the lines to copy. Each case spreads a few fields over a bare project, so
 * whatever a case leaves out is really missing. The number to copy is also checked for a listing,
 * because both pages must give the same one.
 */
import { createPinia, setActivePinia } from 'pinia'
import { expect, test } from 'vitest'
import type { Listing } from '@/utils/listing'
import { copyData, detailInfoData, navsData } from '@/views/house/components/project/face'
import { sharingOf } from '@/views/sale/components/detail/contact-and-share'
import type { ListingKind } from '@/views/sale/components/detail/kinds'

const bare = { id: 1, title: '春风里' }
const priced = { dj_type_title: '均价', dj_unit_title: '元/㎡' }

// A price of '0' is undecided and '1' means that each room has its own price; 12000 is shown with
// its unit. One known area stands alone, two form a range, and an opening date takes the place of
// the calculator.
test.each([
  [{}, '参考价格 待定, 户型面积 -, 房贷计算 iconcalculator'],
  [{ ...priced, dj: '0', max_mj: 120 }, '均价 待定, 户型面积 120㎡, 房贷计算 iconcalculator'],
  [{ ...priced, dj: '1', date_kp: '2026-03-05' }, '均价 一房一价, 户型面积 -, 开盘时间 03-05'],
  [{ ...priced, dj: 12000, min_mj: 89, max_mj: '143' }, '均价 12000元/㎡, 户型面积 89-143㎡, 房贷计算 iconcalculator'],
])('the tiles of %o', (fields, expected) => {
  const tiles = detailInfoData({ ...bare, ...fields }).map(({ title, value, unit = '' }) => `${title} ${value}${unit}`)
  expect(tiles.join(', ')).toBe(expected)
})

test('the grid of a project without sand table, posts or price', () => {
  const titles = navsData({ ...bare, dj: '0', config_real_time_kinematic: '0' }).map(({ title }) => title)
  expect(titles).toEqual(['详情', '户型', '相册', '楼盘动态', '点评', '配套', '计算器'])
})

test('the text to copy cuts areas to whole numbers, and names what is missing', () => {
  // The area 89.9 becomes 89, not 90. The index supplies the room count, so index 0 gives '2室'.
  const houses_types = [89.9, '120'].map((mj, id) => ({ id, title: '', shi_title: `${id + 2}室`, mj }))
  const values = copyData({ ...bare, houses_types }).lineData!.map(({ title }) => title)
  expect(values).toEqual(['待定', '暂无数据', '2室89㎡ | 3室120㎡', '暂无数据', '待定', '暂无数据', '暂无数据'])
})

// The extension is joined to the 400 number but dropped for a mobile number.
test.each([
  [{ phone: '4001234567', phone_extnum: '8001' }, '4001234567转8001'],
  [{ phone: '13800000001', phone_extnum: '8001' }, '13800000001'],
])('the number to copy of %o', (line, number) => {
  setActivePinia(createPinia())
  expect(copyData({ ...bare, ...line }).lineData!.at(-1)!.title).toBe(number)
  const kind = { market: 'sales', prices: () => ({}) } as unknown as ListingKind
  const { copyData: listing } = sharingOf({ ...bare, ...line } as Listing, kind)
  expect(listing.lineData.at(-1)!.title).toBe(number)
})
