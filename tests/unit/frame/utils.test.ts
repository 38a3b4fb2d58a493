/*
 * Checks the shared helpers for switches, times, prices, phone numbers, addresses, storage,
 * sharing and encryption, mostly as tables of input and expected text. Cases that depend on the
 * time fix the clock first, and those that depend on site settings replace the store's getter
 * through `withControl`. Real timers are restored after each test.
 */
import { createDecipheriv, createHash } from 'node:crypto'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { tabAt } from '@/mixin/sticky-to'
import { returnAliasRouter } from '@/router/alias'
import { useGlobalStore, useUsersStore, type GlobalControl } from '@/store'
import * as utils from '@/utils'
import { encrypt } from '@/utils/cipher'
import { locationTransfer } from '@/utils/geo'
import { pageAt, standInServer } from '../../support/unit'

beforeEach(() => void standInServer())
afterEach(() => void vi.useRealTimers())

const withControl = (control: GlobalControl) =>
  vi.spyOn(useGlobalStore(), 'getGlobalControl', 'get').mockReturnValue(control)

// `isOn` and `isOff` are not opposites: a missing or unknown value is neither, so a caller must
// choose which one decides its default. The empty string counts as off.
test.each([
  [1, 'on'],
  ['1', 'on'],
  [true, 'on'],
  [0, 'off'],
  ['0', 'off'],
  ['', 'off'],
  [false, 'off'],
  [undefined, 'neither'],
  [null, 'neither'],
  ['2', 'neither'],
  [[], 'neither'],
])('the switch %j is %s', (value, state) => {
  expect([utils.isOn(value), utils.isOff(value)]).toEqual([state === 'on', state === 'off'])
})

// Measured from 08:07:06 on 5 March 2022. An age of 61 seconds is rounded up to two minutes, and
// 36 hours to two days. 24 January is 40 days back, beyond the limit of 30, so the format applies.
// A future time reads as just now, and an impossible date gives ''.
test.each([
  ['2022-03-05 08:06:46', undefined, undefined, '刚刚'],
  ['2022-03-05 08:06:05', undefined, undefined, '2分钟前'],
  ['2022-03-03 20:07:06', 'm-d h:i', 30, '2天前'],
  ['2022-01-24 08:07:06', 'm-d h:i', 30, '01-24 08:07'],
  ['2022-03-05', 'y年m月d日 h', undefined, '2022年03月05日 00'],
  ['2023-01-01 00:00:00', undefined, undefined, '刚刚'],
  ['0000-00-00 00:00:00', 'y-m-d', undefined, ''],
  ['2022-13-01', 'y-m-d', undefined, ''],
  ['2022-3', 'y-m-d h:i', undefined, '2022-03-01 00:00'],
  [new Date(2022, 0, 2), 'y-m-d', undefined, '2022-01-02'],
])('the time %s by %s within %s days', (time, format, days, text) => {
  // Months count from 0 here, so 2 is March.
  vi.useFakeTimers({ now: new Date(2022, 2, 5, 8, 7, 6) })
  expect(utils.formatTime(time, format, days)).toBe(text)
})

// The year is shown only if it differs from the current one.
test.each([
  ['2022-03-06 08:05:59', '3月6日 周日 08:05'],
  ['2022-01-01 15:49:55', '1月1日 周六 15:49'],
  ['2021-03-06 08:05:59', '2021年3月6日 周六 08:05'],
  [undefined, ''],
])('the appointment at %s is shown as "%s"', (time, text) => {
  vi.useFakeTimers({ now: new Date(2022, 2, 5, 8, 7, 6) })
  expect(utils.formatAppointment(time)).toBe(text)
})

// Each case is a function, so its calls run inside the test and not while the table is built.
// Amounts are grouped by four digits and lose their sign, and 1.005 must round up to 1.01 although
// its binary value lies slightly below. Of 18 storeys, floors 6 and 12 are both middle and 13 is
// high, yet the first floor is low even in a house of three. A change against a base of 0 is 0,
// not a division by zero.
test.each<[() => unknown, unknown]>([
  [
    () => ['abc', 100_000_000, -1234.5, '12345', 1.005].map(utils.rmbFormatting),
    ['0.00', '1,0000,0000.00', '1234.50', '1,2345.00', '1.01'],
  ],
  [() => [-1, 5, 6, 12, 13].map((szlc) => utils.floorCalculation({ szlc, zlc: 18 })[0]).join(''), '底低中中高'],
  [() => [1, 2, 3].map((zlc) => utils.floorCalculation({ szlc: '1', zlc })[0]).join(''), '低低低'],
  [() => utils.floorCalculation({ szlc: 3, zlc: '0' }), ''],
  [() => utils.floorCalculation({ szlc: '1-2', zlc: '6' }), '1-2层/共6层'],
  [() => utils.floorCalculation({ szlc: '地下一层', zlc: '18层' }), '地下一层/共18层'],
  [() => [utils.sequential(110, 100), utils.sequential('90', 100), utils.sequential(5, 0)], [10, -10, 0]],
  [
    () => [[{ title: '江畔' }, { title: '老城' }], undefined, '' as const].map((list) => utils.tagTransition(list)),
    ['江畔、老城', '', ''],
  ],
  [() => utils.objParse('type=1\r\n\ntag=(new)=x\nbare'), { type: '1', tag: '(new)', bare: undefined }],
  [
    () => [
      utils.zelDefault(0, '0'),
      utils.zelDefault('', ''),
      utils.zelMj(89.5),
      utils.zelDw('0', '层'),
      utils.zelDw('0.0', '层'),
      utils.zelDj('0', '待定'),
    ],
    ['0', '-', '89.5㎡', '-', '0.0层', '待定'],
  ],
  [
    () => ['/login', 'saleDetail', 'housesMapIndex', 'posterList'].map((text) => returnAliasRouter(text)),
    ['/main/login', '/sale/detail', '/house/map', undefined],
  ],
  [() => [269, 300, 950, 2000].map((top) => tabAt(top, [500, 900, 1400])), [0, 0, 1, 2]],
  [
    () => locationTransfer('116.404,39.915'),
    { longitude: expect.closeTo(116.39763, 4), latitude: expect.closeTo(39.90866, 4) },
  ],
  [() => ['1e20,1e20', 'Infinity,0', '120,-91', '120', 'x,y'].map(locationTransfer), Array(5).fill(undefined)],
])('formatting case %#', (run, expected) => expect(run()).toEqual(expected))

// Only numbers that begin with 400 are formatted, and an empty pattern leaves those alone too.
// With 3-3-4, an eleventh digit stays in the last group.
test.each([
  ['3-3-4', '40012345678', '400-123-45678'],
  ['4', '4001234567', '4001'],
  ['', '4001234567', '4001234567'],
  ['3-3-4', '13800000001', '13800000001'],
])('by the pattern "%s" the number %s reads %s', (pattern, number, text) => {
  withControl({ 'house_config.format_400_phone': pattern })
  expect(utils.zelPhone(number)).toBe(text)
})

// A web address opens in the web view page, and a path of the app is split into path and query.
// Surrounding blanks are removed before the check, so they cannot hide a script or a `//host`
// address.
test.each([
  ['https://a.example/?b=1', { name: 'webviewWebview', query: { url: 'https://a.example/?b=1' }, given: {} }],
  ['/sale/list?shi=2', { path: '/sale/list', query: { shi: '2' } }],
  [' /sale/list?shi=2\n', { path: '/sale/list', query: { shi: '2' } }],
  [' javascript:alert(1)', undefined],
  [' //a.example', undefined],
  ['javascript:alert(1)//http://a.example', undefined],
  ['//a.example', undefined],
  ['sale/list', undefined],
])('the location for the external URL %s', (url, location) => expect(utils.locationOf(url)).toEqual(location))

test('a stored value comes back until it expires', () => {
  vi.useFakeTimers()
  utils.setStore('record', { a: 1 }, 0)
  utils.setStore('number', 5, 30)
  localStorage.setItem('plain', 'true')
  // A lifetime of 0 days stands for seven: the record is still there at exactly seven days and
  // gone one millisecond later. The number comes back as a string, and a value not written by
  // `setStore` reads as null.
  vi.advanceTimersByTime(7 * 86_400_000)
  expect(['record', 'number', 'plain'].map((key) => utils.getStore(key))).toEqual([{ a: 1 }, '5', null])
  vi.advanceTimersByTime(1)
  expect([utils.getStore('record'), localStorage.getItem('record')]).toEqual([null, null])
})

// The agent's account type is among those that share under their own id, so `share_from=9` becomes
// 4 and the task is dropped. A member is not, and gets only the code.
test.each([
  ['agent', '/sale/detail?id=5&share_from=9&task=7-1-4-30', '/sale/detail?id=5&share_from=4&spm=code'],
  ['member', '/pages/index', '/?spm=code'],
] as const)('the share path of a %s on %s', (account_type_key, address, path) => {
  withControl({ 'control_m.control_m_share_account': ['agent', 'adviser'] })
  useUsersStore().updateUserinfo({ id: 4, phone: '1', account_type_key })
  expect(utils.setShareMessage({ host: pageAt(address), shareSpm: 'code' })).toBe(path)
})

// The task is quoted and encoded in base64 before encryption. Ten characters become 12 with quotes
// and 16 in base64, exactly one block, so zero padding adds nothing. The 21 characters of the
// other become 23, then 32.
test.each([
  ['3-1700000000000-12-15', 32],
  ['0123456789', 16],
])('the server can read the task %s, padded to %i bytes', (task, length) => {
  const iv = 'abcdefgh12345678'
  // The result is encoded in base64 twice, so it is decoded twice to reach the encrypted bytes.
  const bytes = Buffer.from(atob(encrypt(task, '12', iv)), 'base64')
  // The key is the first 16 hex digits taken as text, which gives the 16 bytes that AES-128 needs.
  const key = createHash('md5').update('12').digest('hex').slice(0, 16)
  // Node would reject zero padding as invalid, so its own handling is off and the zeros are
  // stripped below.
  const plain = createDecipheriv('aes-128-cbc', key, iv).setAutoPadding(false).update(bytes).toString()
  expect([bytes.length, atob(plain.replaceAll('\0', ''))]).toEqual([length, `"${task}"`])
})
