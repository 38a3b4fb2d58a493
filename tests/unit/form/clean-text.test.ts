/*
 * Runs the text cleaners over what people type or paste: phone numbers, accounts, keywords, links
 * and codes buried in messages. The same kind of input goes through several cleaners, since a
 * change that helps one field, such as dropping a country code, would damage another. The cases
 * share no state.
 */
import { expect, test } from 'vitest'
import {
  cleanAccount,
  cleanCode,
  cleanKeyword,
  cleanLink,
  cleanPhone,
  cleanText,
  cleanVoucher,
} from '@/utils/clean-text'

const OWN = '13800000001'

test.each([
  OWN,
  '\u202D138 0000 0001\u202C',
  '１３８ ００００ ０００１',
  '+86 138-0000-0001',
  '(+86)13800000001',
  '（＋８６） 138 0000 0001',
  '+8613800000001',
  '0086-138–0000–0001',
  '(0086) 13800000001',
  '86 138 0000 0001',
  '1380 0000001',
  '+86 138 000 00001',
])('finds the Chinese mobile number in "%s"', (typed) => {
  for (const clean of [cleanAccount, cleanPhone, cleanKeyword]) expect(clean(typed)).toBe(OWN)
})

// The columns are the input, then what the account cleaner and the phone cleaner make of it. '1
// 6505550100' keeps its blank, because without it the text would be eleven digits starting with 1,
// the very pattern of a Chinese mobile number.
test.each([
  ['1 6505550100', '1 6505550100', '1 6505550100'],
  ['1-6505550100', '1-6505550100', '1-6505550100'],
  [' 1 650 555 0100\u202C', '1 650 555 0100', '1 650 555 0100'],
  ['1 (650) 555-0100', '1(650)555-0100', '1 (650) 555-0100'],
  ['+1 650 555 0100', '+16505550100', '+1 650 555 0100'],
  ['+16505550100', '+16505550100', '+16505550100'],
  ['+7 138 0000 0001', '+713800000001', '+713800000001'],
  ['0571-8888 8888', '0571-88888888', '057188888888'],
  ['400-800-1234', '400-800-1234', '4008001234'],
  ['138****0001', '138****0001', '138****0001'],
  ['86 1380000', '861380000', '861380000'],
])('does not take "%s" for a Chinese mobile number', (typed, account, phone) => {
  expect(cleanAccount(typed)).toBe(account)
  expect(cleanPhone(typed)).toBe(phone)
})

test.each(['1 650 555 0100', '1-650-555-0100', '+1 6505550100', '001 650 555 0100'])(
  'the foreign number "%s" does not become a Chinese one while it is typed',
  (number) => {
    // Each key is added to the text already cleaned, as in a live input. A blank lost halfway
    // cannot be recovered, so cleaning the finished number alone would not show the mistake.
    const typed = Array.from(number).reduce((text, key) => cleanPhone(text + key), '')
    expect(typed).not.toMatch(/^1\d{10}$/)
  },
)

test.each([
  [
    'account',
    cleanAccount,
    { '8613800000001@139.com': '8613800000001@139.com', ' lin_13800000001 ': 'lin_13800000001' },
  ],
  ['card', cleanText, { '6200 0000 0000 0005': '6200000000000005', '330102 19900131 001X': '33010219900131001X' }],
  ['e-mail address', cleanText, { ' lin＠mail.com\u200B': 'lin@mail.com', '8613800000001': '8613800000001' }],
  [
    'keyword',
    cleanKeyword,
    {
      ' One  City\u200B ': 'One  City',
      '面积：8㎡': '面积：8㎡',
      '1 380-000-0001': OWN,
      '+1 6505550100': '+1 6505550100',
    },
  ],
  [
    'link',
    cleanLink,
    { ' https://a.cn/ b？ ': 'https://a.cn/b？', '<iframe src="a"></iframe>': '<iframe src="a"></iframe>' },
  ],
])('cleans pasted texts: %s', (_kind, clean, cases) => {
  for (const [typed, cleaned] of Object.entries(cases)) expect(clean(typed), typed).toBe(cleaned)
})

// The wanted length is 6, yet '12' and the four digits 1234 come through, while 0001, the 5 of the
// minutes and an eleven-digit phone number are passed over.
test.each([
  ['12', '12'],
  ['123 456', '123456'],
  ['验证码：123456', '123456'],
  ['您尾号0001的手机正在登录，验证码123456', '123456'],
  ['您的手机13800000001正在登录，验证码：123456，5分钟内有效', '123456'],
  ['123456是您的验证码，请在5分钟内使用', '123456'],
  ['123-456是您的验证码，请在5分钟内使用', '123456'],
  ['【365房产】验证码 123 456', '123456'],
  ['【365房产】验证码 123 456，5分钟内有效', '123456'],
  ['【365房产】验证码（5分钟内有效）：123-456', '123456'],
  ['尾号0001，验证码1234', '1234'],
])('finds the SMS code in "%s"', (typed, code) => expect(cleanCode(typed, 6)).toBe(code))

test.each([
  ['ab12', 'ab12'],
  ['红包码：AB1234CD56', 'AB1234CD56'],
  ['尾号0001的用户，您的红包码AB1234CD56，请出示', 'AB1234CD56'],
  ['【365房产】红包码 AB123 4CD56', 'AB1234CD56'],
])('finds the code of a voucher in "%s"', (typed, code) => expect(cleanVoucher(typed, 10)).toBe(code))
