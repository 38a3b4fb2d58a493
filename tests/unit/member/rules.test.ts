/*
 * Covers the rules of membership and money: withdrawals, expiry dates, upgrade and renewal rights,
 * and the daily sign-in. Tests that depend on the present moment freeze the clock first, and the
 * shared hook puts the real one back after each test. The rights tests build small variations of
 * two base records, low and high, and compare how the upgrade and the renewal read the same input.
 */
import { afterEach, describe, expect, it, vi } from 'vitest'
import type { RoleResourceConfigRecord as Config } from '@/api/records/member'
import { hasPassed } from '@/utils'
import { isNear } from '@/views/main/apply/components/validity'
import { expiryAfter } from '@/views/main/update/components/expiry'
import { firstType } from '@/views/main/update/components/member-types'
import { renewalRights, summaryOf, upgradeRights, type RolePair } from '@/views/main/update/components/rights'
import { rulesText, taskLocation, weekOf } from '@/views/main/userinfo/signin/components/rules'
import { faultOf, type Withdrawal } from '@/views/main/wallet/components/checks'

const setClock = (time: string) => vi.useFakeTimers({ now: new Date(time) })
afterEach(() => void vi.useRealTimers())

// The amount is checked first, then the account number, then the name, so an input with several
// faults reports the earliest. The balance is 100.5, which may be withdrawn in full. Bank card
// numbers need a valid Luhn check digit: for 6200000000000005 the sum is 3 + 2 + 5 = 10. A lone 0
// is refused although its sum is 0, and other account types skip this check.
it.each<[Partial<Withdrawal>, string | undefined]>([
  [{ amount: '0' }, undefined],
  [{ amount: '12.' }, undefined],
  [{ amount: '100.50' }, undefined],
  [{ amount: '100.51' }, '可提现金额不足，请重新输入'],
  [{ amount: '012' }, '提现金额错误'],
  [{ amount: '1.234' }, '提现金额错误'],
  [{ amount: '', account_num: '' }, '提现金额错误'],
  [{ account_num: '', account_name: '' }, '请填写账户号码'],
  [{ account_num: '79927398713' }, undefined],
  [{ account_num: '6200000000000001' }, '银行卡账号有误'],
  [{ account_num: '0' }, '银行卡账号有误'],
  [{ account_num: '6200000000000001', account_type: '支付宝' }, undefined],
  [{ account_name: '' }, '请填写账户主名称'],
])('a withdrawal with %j: %s', (change, fault) => {
  const sound: Withdrawal = { amount: '9', account_type: '银行卡', account_num: '6200000000000005', account_name: '周' }
  expect(faultOf({ ...sound, ...change }, 100.5)).toBe(fault)
})

// Days are added to the expiry itself, even one long past, and a date without a time counts from
// midnight. Only an empty expiry starts from the clock: January 31 08:30 plus 1 day is February 1
// 08:30.
it.each([
  ['2026-03-01 10:00:00', 30, '2026-03-31 10:00:00'],
  ['2026-12-31', '60', '2027-03-01 00:00:00'],
  ['2020-12-31', 60, '2021-03-01 00:00:00'],
  ['', 1, '2026-02-01 08:30:00'],
])('an expiry of "%s" plus %s days is %s', (expiry, days, later) => {
  setClock('2026/01/31 08:30:00')
  expect(expiryAfter(expiry, days)).toBe(later)
})

// The present second has not passed yet and is already near. Near ends just before three full
// days, so January 4 12:00:00 is outside. Empty and all-zero dates are neither.
it.each([
  ['2026-01-01 11:59:59', true, false],
  ['2026-01-01 12:00:00', false, true],
  ['2026-01-04 11:59:59', false, true],
  ['2026-01-04 12:00:00', false, false],
  ['', false, false],
  ['0000-00-00 00:00:00', false, false],
])('"%s" has passed: %s, is near: %s', (date, passed, near) => {
  setClock('2026/01/01 12:00:00')
  expect([hasPassed(date), isNear(date)]).toEqual([passed, near])
})

it.each([
  [['update_company', 'update_agent'], 'agent', 'company'],
  [['update_agent'], 'adviser', 'adviser'],
  [['update_other'], undefined, 'agent'],
  [undefined, undefined, 'agent'],
])('the upgrade page with the types %j and the requested type %s starts with %s', (account_type, asked, key) => {
  expect(firstType({ account_type }, asked).key).toBe(key)
})

describe('the rights of two roles', () => {
  const roles: RolePair = [
    { id: 4, title: '普通' },
    { id: 5, title: '高级' },
  ]
  const kind = { object_type: 'sales', object_type_title: '二手房', cycle: 'day', type: 'publish' }
  const low = (more?: Partial<Config>): Config => ({ ...kind, role_id: '4', role_title: '普通', num: 1, ...more })
  const high = (more?: Partial<Config>): Config => ({ ...kind, role_id: 5, role_title: '高级', num: 9, ...more })
  // A template's number comes from its list of values, not from num: '2' and '3.9' give 5, and an
  // empty list gives 0.
  const template = (...values: string[]) => ({
    object_type: 'house_template',
    limit_detail: values.map((value) => ({ value })),
  })

  // A dash marks a role without a record, whereas a num of 0 stays 0. The upgrade finds a role's
  // column by role_id, with '4' equal to 4, so a renamed role keeps its 1; the renewal goes by
  // title and shows a dash for it.
  it.each<[string, Config[], unknown[], unknown[]]>([
    ['both', [low(), high()], [1, 9], [1, 9]],
    ['the senior alone', [high()], ['-', 9], ['-', 9]],
    ['templates', [low(template('2', '3.9')), high(template())], [5, 0], [5, 0]],
    ['one role’s templates', [high(template('7'))], ['-', 9], [7, '-']],
    ['no role titles', [low({ role_title: '', num: 0 }), high({ role_title: '' })], [0, 9], ['-', 9]],
    ['a renamed role', [low({ role_title: '旧名' }), high()], [1, 9], ['-', 9]],
  ])('%s', (_case, configs, atUpgrade, atRenewal) => {
    // Each case yields a single row, so the first row of the first block holds the two cells to
    // compare.
    const cells = [upgradeRights, renewalRights].map((build) => build(configs, roles)[0]?.list[0]?.cells)
    expect(cells).toEqual([atUpgrade, atRenewal])
  })

  it('fall into blocks by key for the upgrade, by title for the renewal', () => {
    // By key, the two sales records share a block that takes the later title, 出售, and rents forms
    // the second. By title, the first two records share 二手房 and the third stands alone.
    const configs = [low(), low({ object_type: 'rents' }), high({ object_type_title: '出售' })]
    expect(upgradeRights(configs, roles).map(({ title }) => title)).toEqual(['出售', '二手房'])
    expect(renewalRights(configs, roles).map(({ title }) => title)).toEqual(['二手房', '出售'])
  })

  it('are summed up once for a role that fills both columns', () => {
    // Role 4 stands in both columns and its publish record occurs twice, yet the summary holds
    // that record once and leaves out the top one.
    const configs = [low(), low({ type: 'top', type_title: '置顶' }), low()]
    expect(summaryOf(configs, [roles[0], roles[0]])).toEqual([{ title: '二手房', list: [low()] }])
  })
})

describe('the sign-in', () => {
  it('counts its week across the end of the year, with 0 for what the server left out', () => {
    // The server sent points for two days only, so the other five must show 0 rather than
    // undefined.
    const week = weekOf({ clock_day_point: [5, 10] }, new Date(2026, 11, 30))
    expect(week.map(({ label, points }) => `${label}+${points}`).join()).toBe(
      '今天+5,明天+10,01.01+0,01.02+0,01.03+0,01.04+0,01.05+0',
    )
  })

  it('tells its rules in the order of their days, and none without a value', () => {
    // The days are text, and sorting them as text would put '10' before '3'. The pattern picks out
    // each number that stands before 天.
    const extra = ['10', '3', '9'].map((coherent_days) => ({ coherent_days, award_points: 20 }))
    expect(rulesText({ value: 5, extra }).match(/\d+(?=天)/g)).toEqual(['3', '9', '10'])
    expect(rulesText({ value: '0', extra })).toBe('')
  })

  it.each([
    [{ object_type: 'news' }, 'housesNewsDetail'],
    [{ object_type: 'users', object: { account_type: 'adviser' } }, 'shopAdviserDetail'],
    [{ object_type: 'users', object: { account_type: 'agency' } }, undefined],
    [{ object_type: 'communities' }, undefined],
    [{ object_type: 'news', task_status: 1 }, undefined],
  ])('leads a task %j to %s', (task, name) => {
    // The task text in the query contains the current time in milliseconds, so the clock must
    // stand still at 1000.
    vi.useFakeTimers({ now: 1000 })
    // The page's id is 3, from bind_param, while the task's own id 7 goes into the task text.
    // Where no page is expected, `name &&` makes the expected value undefined.
    expect(taskLocation({ id: 7, bind_param: 3, ...task }, 1)).toEqual(
      name && { name, query: { id: 3, task: '7-1000-1-0' } },
    )
  })
})
