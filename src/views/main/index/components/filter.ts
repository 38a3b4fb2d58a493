import type { MemberDashboardRecord } from '@/api/records/member'
import type { Counts } from '@/api/records/parts'
import type { AccountTypeKey, Userinfo } from '@/api/records/user'
import type { RouteName } from '@/runtime'
import type { ControlKey, GlobalControl } from '@/store'
import { isOff } from '@/utils'
import {
  menuData,
  navsData,
  type MemberMenuItemRecord,
  type MemberNavRecord,
  type MemberMenuRecord,
  type SectionSwitch,
} from './entries'

export interface Viewer {
  /** Missing for visitors. */
  user?: Userinfo
  menuKeys: string[]
  control: GlobalControl
}

interface Professional {
  shop: RouteName
  /** The shop's `object_type` on the page that sells top placements. */
  objectType: string
  /** The setting that shows the section for clients to users without a paid role. */
  freeClients?: ControlKey
}

/** The account types that have a public shop. */
export const professionals: Partial<Record<AccountTypeKey, Professional>> = {
  agent: { shop: 'shopBrokerDetail', objectType: 'agencies', freeClients: 'control.normal_agent_client_sw' },
  adviser: { shop: 'shopAdviserDetail', objectType: 'advisers', freeClients: 'control.normal_adviser_client_sw' },
  agency: { shop: 'shopCompanyDetail', objectType: 'companies' },
}

/** The settings that hide the entries of some pages when they are off. */
const modules: [ControlKey, RouteName[]][] = [
  ['control.ask_switch', ['mainAskAsk']],
  [
    'control.distribution_switch',
    [
      'mainClientList',
      'mainClientDeal',
      'mainCommissionList',
      'mainMerchantList',
      'mainClientListchannel',
      'mainCommissionlogList',
      'mainChanteamList',
      'mainClientUpdateClient',
      'mainDealList',
      'mainCommissioncheckCommission',
      'mainTeamList',
      'mainChannelList',
    ],
  ],
]

/** Whether the user has a role that must be paid for and renewed, like brokers and advisers. */
export const hasPaidRole = (user?: Userinfo) =>
  user?.account_type_key === 'agent' || user?.account_type_key === 'adviser'

export function sectionSwitches({ user, control }: Viewer): Record<SectionSwitch, boolean> {
  const professional = user && professionals[user.account_type_key]
  const freeClients = professional?.freeClients ? control[professional.freeClients] : 0
  return {
    client: !!user && !(isOff(user.is_pay) && isOff(freeClients)),
    shop: !!professional,
    share: hasPaidRole(user),
  }
}

function maySee({ user, menuKeys, control }: Viewer, { name, key, menuKey, group }: MemberMenuItemRecord): boolean {
  const isAmong = (types: unknown) => !!user && Array.isArray(types) && types.includes(user.account_type_key)
  if (key === 'weiyouquan') return isAmong(control['control.control_moment_account_type'])
  return (
    (!menuKey || menuKeys.includes(menuKey)) &&
    (!group || isAmong(group)) &&
    !modules.some(([setting, routes]) => isOff(control[setting]) && name && routes.includes(name))
  )
}

/** Returns the navigation icons and sections that a user sees, in the order of the tables. */
export function visibleMenus(viewer: Viewer): { mainNavsData: MemberNavRecord[]; mainMenusData: MemberMenuRecord[] } {
  const { user } = viewer
  const switchObj = sectionSwitches(viewer)
  const visible = <Item extends MemberMenuItemRecord>(entries: Item[] = []) =>
    entries.filter((entry) => maySee(viewer, entry))
  const ownShop = user && { id: user.id, object_type: professionals[user.account_type_key]?.objectType }

  return {
    mainNavsData: visible(navsData).map((nav) => (nav.name === 'mainTopPay' ? { ...nav, query: ownShop } : nav)),
    mainMenusData: menuData
      .filter((section) => !section.switch || switchObj[section.switch])
      .map((section) => ({ ...section, entries: visible(section.entries), side: visible(section.side) }))
      .filter(({ entries, side }) => entries.length || side.length),
  }
}

const COMMISSION_DOTS = ['distribution_commission_application_check', 'distribution_commission_application_success']

/**
 * Returns the dashboard's counters by key. Omits those that are 0, because they could hide another with the same key.
 */
export function dashboardCounts({ stat, shop, shares, red_dot }: MemberDashboardRecord): Counts {
  const dots = red_dot ?? []
  const counts = [
    ...Object.entries(stat ?? {}).map(([key, days]) => [key, days?.today] as const),
    ...Object.entries(shop ?? {}),
    ...Object.entries(shares ?? {}),
    ...dots.map(({ key, count }) => [key, count] as const),
  ]
  const commissions = dots
    .filter(({ key }) => COMMISSION_DOTS.includes(key))
    .reduce((sum, { count }) => sum + Number(count), 0)
  return {
    ...Object.fromEntries(counts.filter(([, count]) => Number(count))),
    ...(red_dot && { distribution_commission_application_my: commissions }),
  }
}
