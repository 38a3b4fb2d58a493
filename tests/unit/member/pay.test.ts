import { expect, test } from 'vitest'
import { outcomeOfFailure, usedPoints } from '@/mixin/pay'

test.each([
  ['{"user_point":1000}', 1000],
  ['{"user_point":"300"}', 300],
  ['{"user_point":', 0],
  ['null', 0],
  ['[]', 0],
  ['', 0],
  [undefined, 0],
])('the attributes %j hold %i points', (good_attrs, points) => {
  expect(usedPoints({ good_attrs })).toBe(points)
})

test.each([
  ['requestPayment:fail [payment微信:-2]User canceled', { status: 'cancelled' }],
  ['requestPayment:fail [payment支付宝:62001]用户中途取消支付操作', { status: 'cancelled' }],
  ['requestPayment:fail [payment微信:-2]User cancelled', { status: 'failed' }],
  ['余额不足', { status: 'failed', reason: '余额不足' }],
  [undefined, { status: 'failed', reason: '' }],
])('the failure %j is %j', (reason, outcome) => {
  expect(outcomeOfFailure(new Error(reason))).toMatchObject(outcome)
})
