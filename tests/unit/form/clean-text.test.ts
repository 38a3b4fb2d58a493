import { expect, test } from 'vitest'
import { cleanCode, cleanKeyword, cleanLink, cleanPhone, cleanText } from '@/utils/clean-text'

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
  ['验证码：123456', 6, '123456'],
  ['【Orchard】验证码 123 456，5分钟内有效', 6, '123456'],
  ['12', 6, '12'],
  ['1234567', 6, '123456'],
  ['红包码：AB1234CD56', 10, 'AB1234CD56'],
  ['验证码：1234', undefined, '1234'],
])('finds the code in "%s"', (typed, length, code) => expect(cleanCode(typed, length)).toBe(code))
