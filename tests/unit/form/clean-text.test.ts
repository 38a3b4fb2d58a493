import { expect, test } from 'vitest'
import { cleanCode, cleanKeyword, cleanLink, cleanPhone, cleanText, cleanVoucher } from '@/utils/clean-text'

test.each([
  [
    'phone number',
    cleanPhone,
    { '\u202D138 0000 0001\u202C': '13800000001', '0086-138': '0086138', '138****0001': '138****0001' },
  ],
  [
    'account',
    cleanText,
    {
      '+86 138-0000-0001': '13800000001',
      '(0086) 138–0000–0001': '13800000001',
      'lin13800000001@mail.com': 'lin13800000001@mail.com',
      '138****0001': '138****0001',
      '6200 0000 0000 0005': '6200000000000005',
      '86 1380000': '861380000',
    },
  ],
  [
    'keyword',
    cleanKeyword,
    { '１３８ ００００ ０００１': '13800000001', ' One  City\u200B ': 'One  City', '面积：8㎡': '面积：8㎡' },
  ],
  [
    'link',
    cleanLink,
    { ' https://a.cn/ b？ ': 'https://a.cn/b？', '<iframe src="a"></iframe>': '<iframe src="a"></iframe>' },
  ],
])('cleans pasted texts: %s', (_kind, clean, cases) => {
  for (const [typed, cleaned] of Object.entries(cases)) expect(clean(typed), typed).toBe(cleaned)
})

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
