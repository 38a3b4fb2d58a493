/*
 * Checks that opening a detail page corrects the prices shown in the list on the page below it.
 */
import { beforeEach, expect, test } from 'vitest'
import { correctListedPrices } from '@/mixin/listed-prices'
import { registerRows } from '@/mixin/listed-rows'
import { stack } from '@/runtime'
import { pageAt, standInServer, takeOn } from '../../support/unit'

beforeEach(() => void standInServer())

const rent = { zj: 2400, zj_unit_title: '元/月' }
const sale = { zj: 200, dj: 18000 }

// The last two cases expect the listed values back: a rental and a home for sale may share id and
// title, so neither price may overwrite the other.
test.each([
  ['a rent with another unit', rent, { zj: 60, zj_unit_title: '元/㎡/月' }, { zj: 60, zj_unit_title: '元/㎡/月' }],
  ['a rent that only changes its unit', rent, { ...rent, zj_unit_title: '元/天' }, { zj_unit_title: '元/天' }],
  ['the price of a home that had none', { zj: 0, dj: 0 }, sale, sale],
  ['a sale price', sale, { zj: '210', dj: 18900 }, { zj: '210', dj: 18900 }],
  ['the sale price of a home with the id and title of a rental', sale, rent, sale],
  ['the rent of a home with the id and title of one for sale', rent, sale, rent],
])('after its page has been opened, the list on the page below shows %s', (_name, listed, current, shown) => {
  const [below, page] = [pageAt('/'), pageAt('/sale/detail?id=7')]
  // The order matters, with the opened page on top of the one whose list is corrected.
  stack.value = [below, page]
  const home = { id: 7, title: '江景三房' }
  const list = [{ ...home, ...listed }]
  // The rows are registered on behalf of the lower page, and the correction changes them in place.
  takeOn('/', () => registerRows({ list }), below)
  correctListedPrices({ ...home, ...current }, page)
  expect(list).toEqual([{ ...home, ...listed, ...shown }])
})
