import type { SettingValue } from '@/api'
import type { IconName } from '@/icons'
import type { QueryInput, RouteName } from '@/runtime'
import { isOn } from '@/utils'

export type Settings = Partial<Record<string, SettingValue>>

interface IssueEntry {
  /** The prefix of the entry's settings in the group "publish". */
  key: string
  label: string
  icon: IconName
  name: RouteName
  query?: QueryInput
  /** A site switch that must be on as well. */
  control?: string
}

// oxfmt-ignore
const ENTRIES: IssueEntry[] = [
  { key: 'mainSaleSimple', label: '二手房', icon: 'iconershoufang', name: 'mainSaleSimple' },
  { key: 'mainSaleShow', label: '二手房', icon: 'iconershoufang', name: 'mainSaleShow' },
  { key: 'mainRentShow', label: '租房', icon: 'iconzhaozufang', name: 'mainRentShow' },
  { key: 'mainRentSimple', label: '租房', icon: 'iconzhaozufang', name: 'mainRentSimple' },
  { key: 'mainDemandRent', label: '求租', icon: 'iconqiuzu', name: 'mainDemandShow', query: { formName: 'rentdemand' } },
  { key: 'mainDemandSale', label: '求购', icon: 'iconqiugou', name: 'mainDemandShow', query: { formName: 'saledemand' } },
  { key: 'mainAdviserShow', label: '动态', icon: 'icondongtai', name: 'mainAdviserShow' },
  { key: 'mainAdviserShowBroker', label: '动态', icon: 'icondongtai', name: 'mainAdviserShow' },
  { key: 'housesAskAsk', label: '提问', icon: 'icontiwen', name: 'housesAskAsk', control: 'control.ask_switch' },
]

const VISITORS = 'nologin'

/**
 * Whether an entry is open to an account type, or to visitors if that is undefined. A group without account types
 * admits all of them, but visitors must always be listed.
 */
function admits(group: unknown, accountType?: string) {
  const members: unknown[] = Array.isArray(group) ? group : []
  if (accountType === undefined) return members.includes(VISITORS)
  return members.every((member) => member === VISITORS) || members.includes(accountType)
}

/** Returns the entries that the site offers to users of an account type, or to visitors if that is undefined. */
export const offeredEntries = (publish: Settings, controls: Settings, accountType?: string) =>
  ENTRIES.filter(
    ({ key, control }) =>
      isOn(publish[`${key}_switch`]) &&
      (!control || isOn(controls[control])) &&
      admits(publish[`${key}_group`], accountType),
  ).map((entry) => ({ ...entry, label: String(publish[`${entry.key}_name`] || entry.label) }))
