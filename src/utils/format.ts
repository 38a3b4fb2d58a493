import type { Numeric } from '@/api'
import type { CategoryNodeRecord } from '@/api/records/site'
import { setting } from '@/setting'

/** Converts design pixels for an inline style. */
export const px = (designPixels: Numeric) => `${Number(designPixels) / 37.5}rem`

const isWritable = (value: unknown) => (typeof value === 'string' ? value !== '' : Number.isFinite(value))

/** Template tag that returns an empty text if a value is missing: phrase`红包${money}元`. */
export const phrase = (words: TemplateStringsArray, ...values: (Numeric | undefined)[]) =>
  values.every(isWritable) ? String.raw({ raw: words }, ...values) : ''

/** Formats an amount with two decimals and digits in groups of four. */
export function rmbFormatting(amount: unknown): string {
  const cents = Math.round(Number((Math.abs(Number(amount) || 0) * 100).toPrecision(15)))
  return (cents / 100).toFixed(2).replace(/\B(?=(\d{4})+\.)/g, ',')
}

/** Formats a wallet's balance; "--" until it has loaded. */
export const balanceText = (balance?: Numeric) => (balance === undefined ? '--' : rmbFormatting(balance))

/** "630KVA", or "380伏" as it was typed: the unit is added only after a digit. Empty for 0 and for no amount. */
export function withUnit(amount: Numeric | undefined, unit: string): string {
  if (!amount || Number(amount) === 0) return ''
  return `${amount}${/\d$/.test(String(amount)) ? unit : ''}`
}

/** "中层/共18层", from a home's floor and the building's number of floors; "1-2层/共6层" for several floors. */
export function floorCalculation({ szlc, zlc }: { szlc?: Numeric; zlc?: Numeric }): string {
  const [own, all] = [withUnit(szlc, '层'), withUnit(zlc, '层')]
  if (!own || !all) return ''
  const [floor, floors] = [Number(szlc), Number(zlc)]
  if (Number.isNaN(floor * floors)) return `${own}/共${all}`
  const position = floor < 0 ? '底层' : floor * 3 < floors ? '低层' : floor * 3 > floors * 2 ? '高层' : '中层'
  return `${position}/共${all}`
}

/** Returns the change in percent, with two decimals. */
export function sequential(now?: Numeric, before?: Numeric): number {
  if (!Number(now) || !Number(before)) return 0
  return Number((((Number(now) - Number(before)) / Number(before)) * 100).toFixed(2))
}

/** Formats a change in percent as "3%↑", "1.2%↓" or "持平". */
export function changeMark(percent?: Numeric): string {
  const change = Number(percent) || 0
  return change ? `${Math.abs(change)}%${change > 0 ? '↑' : '↓'}` : '持平'
}

export const tagTransition = (list?: readonly { title: string }[], separator = '、') =>
  (list ?? []).map(({ title }) => title).join(separator)

/** Returns a filter's option tree with the children in `nodes`. With `any`, "不限" is the first option. */
export function formatCategoryData(
  list?: readonly CategoryNodeRecord[],
  childKey = 'nodes',
  any = false,
): CategoryNodeRecord[] {
  if (!list) return []
  const options = list.map((item) => {
    const nodes = formatCategoryData(item[childKey as 'nodes'])
    return { title: item.title, key: item.key, ...(item.map && { map: item.map }), ...(nodes.length > 0 && { nodes }) }
  })
  return any ? [{ title: '不限', key: '' }, ...options] : options
}

/** Returns the URL of one of the app's own pictures, or with `remote` of the copy on the API server. */
export function locationImage(name: string, folder = '', remote = false, prefix = '/'): string {
  return (remote || setting.remoteResources ? setting.BASE_URL : prefix) + (folder || 'static/images/') + name
}
