/*
 * Checks which navs, sections and entries a member's home page offers, and how its counters are
 * merged. Most tests go through seenBy, which builds a user, calls visibleMenus and reduces the
 * result to titles. What shows depends on the account type, payment, the control switches and the
 * menu keys together, so each test varies a few of these and leaves the rest at their defaults.
 */
import { expect, test } from 'vitest'
import type { AccountTypeKey, Userinfo } from '@/api/records/user'
import { icons } from '@/icons'
import type { GlobalControl } from '@/store'
import { dashboardCounts, visibleMenus } from '@/views/main/index/components/filter'
import type { User } from '../../../portal/city/users'
import { adminMenu } from '../../../portal/settings/admin-menu'

function seenBy(
  type?: AccountTypeKey,
  more: Partial<Userinfo> = {},
  control: GlobalControl = {},
  menuKeys: string[] = [],
) {
  // Without a type there is no user at all, which is how a visitor is described. Fields in `more`
  // come last and replace the defaults, even with undefined.
  const user = type && { id: 7, phone: '13800000007', account_type_key: type, is_pay: 0, ...more }
  const { mainNavsData: navs, mainMenusData: sections } = visibleMenus({ user, control, menuKeys })
  return {
    navs,
    sections: sections.map(({ title }) => title),
    entries: sections.flatMap(({ entries }) => entries.map(({ title }) => title)),
  }
}

test('a visitor sees two navs and two entries', () => {
  const { navs, sections, entries } = seenBy()
  expect(navs.map(({ title }) => title)).toEqual(['会员特权', '我的签到'])
  expect([sections, entries]).toEqual([['我的管理'], ['快捷回复', '我的订阅']])
})

// The values 0, '0' and '' all mean unpaid, but undefined does not and shows the section. An
// unpaid member never gets it here, and an unpaid agent loses it only when the agent switch is
// off; the adviser switch does not help an agent. Payment outweighs a switch that is off.
test.each<[AccountTypeKey, Userinfo['is_pay'], GlobalControl, boolean]>([
  ['member', 0, {}, false],
  ['member', '', {}, false],
  ['member', 1, {}, true],
  ['member', undefined, {}, true],
  ['agency', '0', { 'control.normal_agent_client_sw': '1' }, false],
  ['agent', 0, { 'control.normal_agent_client_sw': '1' }, true],
  ['agent', 0, { 'control.normal_agent_client_sw': '0', 'control.normal_adviser_client_sw': '1' }, false],
  ['agent', 0, {}, true],
  ['adviser', 0, { 'control.normal_adviser_client_sw': '' }, false],
  ['adviser', 1, { 'control.normal_adviser_client_sw': 0 }, true],
])('the client book of a %s who pays %j under %j shows: %s', (type, is_pay, control, shows) => {
  expect(seenBy(type, { is_pay }, control).sections.includes('客户管理')).toBe(shows)
})

test.each([
  ['agent', 'agencies'],
  ['agency', 'companies'],
  ['adviser', 'advisers'],
] as const)('the shop of an %s can be pinned among the %s', (type, object_type) => {
  expect(seenBy(type).navs.at(-1)).toMatchObject({ name: 'mainTopPay', query: { id: 7, object_type } })
})

test('an entry needs its menu key, its group and its switch; an empty section goes', () => {
  const keys = ['applyClientList', 'housesDealList', 'applyCollectList']
  const on = seenBy('member', {}, {}, keys)
  expect(on.sections).toEqual(['我的分销', '分销渠道管理', '分销管理', '我的管理', '我的参与'])
  expect(on.entries).toContain('我的问答')
  expect(on.entries).not.toContain('收藏管理')
  expect(on.entries).not.toContain('二手房源')

  // A switch may arrive as '0' or as 0, and both turn it off. The menu keys are unchanged, so the
  // three distribution sections vanish because of the switch alone.
  const off = seenBy('member', {}, { 'control.distribution_switch': '0', 'control.ask_switch': 0 }, keys)
  expect(off.sections).toEqual(['我的管理', '我的参与'])
  expect(off.entries).not.toContain('我的问答')
})

test('moments show for the listed account types alone', () => {
  const control = { 'control.control_moment_account_type': ['member'] }
  expect(seenBy('member', {}, control).entries).toContain('微友圈')
  expect(seenBy('agent', {}, control).entries).not.toContain('微友圈')
  expect(seenBy('member').entries).not.toContain('微友圈')
})

// Clicks go from 1 to 5, but likes stay at 2 because the later value is '0'. The commission counts
// must be added as numbers: '2' and 3 give 5, not '23'.
test('later counters win unless they are 0, and the two kinds of commission add up', () => {
  expect(
    dashboardCounts({
      stat: { week: { today: 0 }, clicks: { today: 1 }, likes: { today: 2 } },
      shop: { clicks: 5, likes: '0' },
      red_dot: [
        { key: 'distribution_commission_application_check', count: '2' },
        { key: 'distribution_commission_application_success', count: 3 },
      ],
    }),
  ).toEqual({
    clicks: 5,
    likes: 2,
    distribution_commission_application_check: '2',
    distribution_commission_application_success: 3,
    distribution_commission_application_my: 5,
  })
})

test.each(['member', 'agent', 'adviser', 'agency', 'company', 'admin', 'resident'] as const)(
  'no two entries of a %s look alike',
  (account_type_key) => {
    const user = { id: 7, phone: '13800000007', account_type_key }
    const menuKeys = adminMenu(user as User).flatMap(({ nodes = [] }) => nodes.map(({ key }) => key))
    const control = { 'control.control_moment_account_type': [account_type_key] }
    // Comparing the drawing itself, not the icon's name, also catches two names for the same
    // picture. Entries without an icon yield an empty list and drop out.
    const looks = visibleMenus({ user, control, menuKeys }).mainMenusData.flatMap(({ entries }) =>
      entries.flatMap(({ icon, mark }) => (icon ? `${JSON.stringify(icons[icon])} ${mark}` : [])),
    )
    // Keeps just the repeats, so a failure prints the looks that clash.
    expect(looks.filter((look, at) => looks.indexOf(look) !== at)).toEqual([])
  },
)
