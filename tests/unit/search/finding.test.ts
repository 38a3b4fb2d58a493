/*
 * Checks how a visitor's wishes are worded and sent: price ranges, the 不限 option, and the record
 * that a request for help posts.
 */
import { expect, it } from 'vitest'
import { conditionText, rangeText } from '@/utils/wishes'
import { FIRST_ANSWERS, helpRequestRecord } from '@/views/com/components/finding/help-request'
import { ANY, withAny } from '@/views/com/components/finding/options'
import { smartMatchQuery } from '@/views/com/components/finding/smart-match'

// The bounds are in 万, so 10 is sent as 100000. Both on 10 or both on 1000 mean an open range,
// while both on 300 mean exactly that price.
it.for([
  [10, 1000, '10万 ~ 1000万', 'bt:100000,10000000'],
  [10, 10, '小于10万', 'lt:100000'],
  [1000, 1000, '大于1000万', 'gt:10000000'],
  [300, 300, '300万', 'bt:3000000,3000000'],
] as const)('reads and sends the range from %i to %i', ([low, high, text, type_zj]) => {
  expect(rangeText({ low, high })).toBe(text)
  expect(conditionText(type_zj)).toBe(text)
  expect(smartMatchQuery({ shi: ANY, region: ANY }, { low, high })).toEqual({ request_record: 1, type_zj })
})

it('begins every list with one "不限"', () => {
  expect(withAny(withAny([]))).toEqual([{ key: ANY, title: '不限' }])
})

// Each branch renames its own price: zj goes out as price when buying, rent_zj as zj when renting.
// A ting of '0' is a real answer and is kept.
it("posts the chosen branch's answers alone, and no preference as the empty text", () => {
  const answers = { ...FIRST_ANSWERS, shi: '3', zj: '100,150', rent_zj: '0,1500', help_tag: '2', cx: ANY, ting: '0' }
  const asked = (buy_type: string) =>
    new URLSearchParams(helpRequestRecord({ ...answers, buy_type }, { phone: '1', vercode: '' })).toString()

  expect(asked('maifang')).toBe(
    'buy_type=maifang&shi=3&phone=1&vercode=&region=&mj=&which_buy=shoutao&house_type=&purpose=2&cx=&lcs=&fl=&tslp=&price=100%2C150',
  )
  expect(asked('zufang')).toBe(
    'buy_type=zufang&shi=3&phone=1&vercode=&region=&mj=&cate_type=&zlfs=&zj=0%2C1500&ting=0&wei=&feature=',
  )
})
