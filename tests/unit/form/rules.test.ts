/*
 * Pins down what a form accepts, shows and posts: its validation rules, placeholders, posted
 * values, typed numbers and price sums. The rule tests go through `check`, which builds the rules
 * and resolves to the first failure, or to undefined if the value passes. Rules with `sql` ask the
 * portal through the shared spy `search`, so a test has to queue an answer before it calls
 * `check`.
 */
import { describe, expect, it, vi } from 'vitest'
import { api } from '@/api'
import type { FormFieldRecord, FormRule, FormRuleName } from '@/api/records/form'
import { filterNumber } from '@/components/v-form/core/number'
import { placeholderOf } from '@/components/v-form/core/placeholder'
import { postedValues } from '@/components/v-form/core/post'
import { firstFailure, rules } from '@/components/v-form/core/rules'
import { discounted, pointsWorth, thirdPrice } from '@/utils/money'

const search = vi.spyOn(api, 'getFormModelsData')
/**
 * A failed `required` resolves to the bare message, while the other failures tested here are
 * objects with a `message`.
 */
const check = (list: FormRule[], value: unknown) => firstFailure(rules(list), value)
const required = { required: true, message: '姓名不能为空！' } as const

describe('rules', () => {
  it('takes the number 0 for empty and the text "0" for filled', async () => {
    for (const value of ['', 0, false, null, undefined, []])
      expect(await check([required], value)).toBe(required.message)
    for (const value of ['0', ' ', -1, true, [0]]) expect(await check([required], value)).toBeUndefined()
  })

  // Each row has a rule, values that pass and values that fail. A masked phone passes with exactly
  // four asterisks after three digits, and isLength_6 is a minimum, since seven characters pass.
  it.each<[FormRuleName, string[], string[]]>([
    ['isTel', ['13800000001', '138****0001'], ['12800000001', '1380000000', '138000000012', '138***00001']],
    ['isEmail', ['li.wei@163.com', 'lin_x@mail.info', 'a@b.com.cn'], ['lin@', 'a b@c.com', 'lin@mail', 'lin@mail,com']],
    ['isUrl', ['http://a', 'https://a.cn/b?c'], ['ftp://a', ' http://a']],
    ['isNumber', ['007'], ['1.5', '-1']],
    ['isEnglish', ['abC'], ['ab1']],
    ['isIdcard', ['33010219900131001X'], ['33010219901331001X', '03010219900131001X', '330102199001000010']],
    ['isUsername', ['a_2345'], ['a2345', '123456', `a${'1'.repeat(16)}`]],
    ['isPassword', ['abc123', 'Abc@12345'], ['abcdef', '123456', 'abc12', 'abc 123']],
    ['isIframe', ['<iframe src="//v.cn/1"></iframe>'], ['<iframe>x</iframe>', '<iframe></iframe><p></p>']],
    ['isLength_6', ['123456', '1234567'], ['12345']],
  ])('%s', async (name, good, bad) => {
    // The named rules let an empty value pass, so an optional field can stay blank. Only
    // `required` objects to it.
    for (const value of ['', ...good]) expect(await check([name], value), value).toBeUndefined()
    for (const value of bad) expect(await check([name], value), value).toHaveProperty('message')
  })

  it('passes a rule it does not know', async () => {
    // Plain objects inherit a `constructor`, so a careless lookup by name would find a function
    // here instead of no rule.
    expect(await check(['constructor' as FormRuleName], 'x')).toBeUndefined()
  })

  const sql = { url: 'search/user', query: { phone: '[any]', type: 'member' }, message: '不行' }

  // Without `reverse`, a found record is the failure; with it, finding none is. The value replaces
  // '[any]' in the query, and `path` comes back as `route`.
  it.each([
    [{ sql }, [{ id: 1 }], { message: '不行' }],
    [{ sql }, [], undefined],
    [{ sql, reverse: true, path: 'mainRegister' }, [], { message: '不行', route: 'mainRegister' }],
    [{ sql, reverse: true }, [{ id: 1 }], undefined],
  ])('asks the portal: %j finding %j', async (rule, data, failure) => {
    search.mockResolvedValueOnce({ data } as never)
    expect(await check([rule], '138')).toEqual(failure)
    expect(search).toHaveBeenLastCalledWith({ url: 'search/user', query: { phone: '138', type: 'member' } })
  })

  it('does not ask after a failure, and passes when the portal does not answer', async () => {
    // The reset forgets the calls of the tests above, which would break the check for no calls.
    // The queued rejection must survive the first `check` and is used up by the second.
    search.mockReset().mockRejectedValueOnce('服务器连接错误！')
    expect(await check([required, { sql }], '')).toBe(required.message)
    expect(search).not.toHaveBeenCalled()
    expect(await check([{ sql, reverse: true }], '138')).toBeUndefined()
  })
})

it.each<[Omit<FormFieldRecord, 'label'>, string]>([
  [{ type: 'text' }, '请输入面积'],
  [{ type: 'radiocrm', placeholder: '选一个' }, '选一个'],
  [{ type: 'radio', placeholder: '选一个' }, '请选择面积'],
  [{ type: 'number', placeholder: '填一个' }, '请输入面积,仅允许2位小数'],
  [{ type: 'number', decimal: 1 }, '请输入面积,仅允许1位小数'],
  [{ type: 'number', decimal: '' }, '请输入面积,仅允许整数'],
])('the placeholder of %j is %s', (field, text) => {
  expect(placeholderOf({ ...field, label: '面积' })).toBe(text)
})

// A `distribution_id` of 0 counts as no distribution, so the masked phone is dropped, while null
// and 0 themselves are still posted.
it('posts a masked phone only with a distribution', () => {
  const values = { name: '林', phone: '138****0001', time: null, distribution_id: 0 }
  expect(postedValues(values)).toEqual({ name: '林', time: null, distribution_id: 0 })
  expect(postedValues({ ...values, distribution_id: 3 })).toHaveProperty('phone', '138****0001')
})

describe('numbers', () => {
  // Surplus decimals are cut, not rounded, and two are allowed by default. A trailing point or a
  // lone minus stays, so that the user can type on.
  it.each([
    ['12.345', undefined, false, '12.34'],
    ['1.2.3', undefined, false, '1.2'],
    ['007', undefined, false, '007'],
    ['约12.', 1, false, '12.'],
    ['.5', undefined, false, '0.5'],
    ['12。5', undefined, false, '12.5'],
    ['1,200 000', undefined, false, '1200000'],
    ['３５００', undefined, false, '3500'],
    ['12.5', '0', false, '12'],
    ['abc', 2, false, ''],
    ['-1', 2, false, '1'],
    ['-1', 2, true, '-1'],
    [' －1', 2, true, '-1'],
    ['-', 2, true, '-'],
  ])('%s with %s decimals (signed: %s) is %s', (typed, decimal, signed, text) => {
    expect(filterNumber(typed, decimal, signed)).toBe(text)
  })

  // Traced: zj 150 beside 100 gives 150 × 10000 / 100 = 15000, and dj 15000 beside 89.5 gives
  // 15000 × 89.5 / 10000 = 134.25. A zero or missing factor gives no result.
  it.each([
    ['zj', '150', 100, '15000'],
    ['mj', '118.5', '286', '24135'],
    ['dj', '15000', '89.5', '134.25'],
    ['dj', '25000', '64.6', '161.5'],
    ['zj', '150', 0, ''],
    ['mj', '', 150, ''],
    ['other', 1, 1, ''],
  ])('%s = %s beside %s gives "%s"', (key, own, brother, result) => {
    expect(thirdPrice(key, own, brother)).toBe(result)
  })

  it('keeps binary noise out of money', () => {
    // The comparison is exact, without tolerance. 7 × 0.005 = 0.035 comes out as 0.03, so the
    // third decimal is not rounded up.
    expect([pointsWorth(29, 0.01), pointsWorth(150, 0.01), pointsWorth(7, 0.005)]).toEqual([0.29, 1.5, 0.03])
    expect([discounted(99, 85), discounted(19.9, 85)]).toEqual([84.15, 16.915])
  })
})
