/*
 * Checks the labels that leads show for a device and for a redemption code.
 */
import { expect, test } from 'vitest'
import { redeemState, showUserAgent } from '@/views/main/components/leads'

// Overlapping markers make the order of checks matter: Android agents also contain Linux, and this
// Windows Phone agent contains Android.
test.for([
  ['Mozilla/5.0 (Linux; Android 14)', '安卓客户端'],
  ['Mozilla/5.0 (X11; Linux x86_64)', 'Linux PC端'],
  ['Mozilla/5.0 (iPhone) MicroMessenger/8.0', '微信浏览器端'],
  ['Mozilla/5.0 (Windows Phone 10.0; Android 6.0)', 'Windows Phone端'],
  ['Mozilla/5.0 (iPod; CPU iPhone OS 12_0)', 'iPod端'],
  ['Mozilla/5.0', '其他'],
  ['', '未知'],
  [undefined, '未知'],
] as const)('the device of %s', ([userAgent, device]) => expect(showUserAgent(userAgent)).toBe(device))

// Expiry outranks use, and an unreadable or absent date counts as expired.
test.for([
  [0, '2999-01-01 00:00:00', '未使用'],
  ['0', '2999-01-01 00:00:00', '未使用'],
  [1, '2999-01-01 00:00:00', '已使用'],
  [1, '2020-01-01 00:00:00', '已过期'],
  [0, 'soon', '已过期'],
  [0, undefined, '已过期'],
] as const)('a code with status %j, valid until %s', ([status, date_valid, state]) =>
  expect(redeemState({ id: 1, status, date_valid })).toBe(state),
)
