import type { Numeric } from '@/api'
import type { CategoryNodeRecord } from '@/api/records/site'
import { setting } from '@/setting'

/** Converts design pixels (1/375 of the app's width) to a length for an inline style. */
export const px = (designPixels: Numeric) => `${Number(designPixels) / 37.5}rem`

const isWritable = (value: unknown) => (typeof value === 'string' ? value !== '' : Number.isFinite(value))

/** Template tag for a text with values, such as phrase`红包${money}元`. Returns an empty text if a value is missing. */
export const phrase = (words: TemplateStringsArray, ...values: (Numeric | undefined)[]) =>
  values.every(isWritable) ? String.raw({ raw: words }, ...values) : ''

/**
 * Formats an amount of money without its sign: -123456 becomes "12,3456.00". The digits are in groups of four, because
 * Chinese counts in units of 10,000.
 */
export function rmbFormatting(amount: unknown): string {
  const cents = Math.round(Number((Math.abs(Number(amount) || 0) * 100).toPrecision(15)))
  return (cents / 100).toFixed(2).replace(/\B(?=(\d{4})+\.)/g, ',')
}

/** Formats the balance of the user's wallet; "--" until the balance has loaded. */
export const balanceText = (balance?: Numeric) => (balance === undefined ? '--' : rmbFormatting(balance))

/** Adds the unit to an amount that has none: 630 becomes "630KVA", but "380伏" stays unchanged. */
export function withUnit(amount: Numeric | undefined, unit: string): string {
  if (!amount || Number(amount) === 0) return ''
  const hasUnit = !/\d$/.test(String(amount))
  return hasUnit ? String(amount) : `${amount}${unit}`
}

/**
 * Describes on which floor a home is, and how many floors its building has: "中层/共18层". For a home on several floors:
 * "1-2层/共6层".
 */
export function floorCalculation({ szlc, zlc }: { szlc?: Numeric; zlc?: Numeric }): string {
  const [own, all] = [withUnit(szlc, '层'), withUnit(zlc, '层')]
  if (!own || !all) return ''
  const [floor, floors] = [Number(szlc), Number(zlc)]
  if (Number.isNaN(floor * floors)) return `${own}/共${all}`
  const isLow = floor === 1 || floor * 3 < floors
  const position = floor < 0 ? '底层' : isLow ? '低层' : floor * 3 > floors * 2 ? '高层' : '中层'
  return `${position}/共${all}`
}

/** Returns the change from `before` to `now` in percent, with two decimals; 0 if one of the values is missing. */
export function sequential(now?: Numeric, before?: Numeric): number {
  if (!Number(now) || !Number(before)) return 0
  return Number((((Number(now) - Number(before)) / Number(before)) * 100).toFixed(2))
}

/** Formats a change in percent as "3%↑", "1.2%↓" or "持平" (no change). */
export function changeMark(percent?: Numeric): string {
  const change = Number(percent) || 0
  return change ? `${Math.abs(change)}%${change > 0 ? '↑' : '↓'}` : '持平'
}

/** Joins the titles of a list. Some servers send an empty list as an empty text. */
export const tagTransition = (list?: readonly { title: string }[] | '', separator = '、') =>
  (list || []).map(({ title }) => title).join(separator)

/**
 * Converts options from the site settings to the options of a filter. In the settings, an option's children are in the
 * property that `childKey` names. In the result, they are in `nodes`. If `any` is true, the first option is "不限" (no limit).
 */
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

/** Returns the URL of one of the app's own pictures. With `remote`, returns the URL of the copy on the API server. */
export function locationImage(name: string, folder = '', remote = false, prefix = '/'): string {
  return (remote || setting.remoteResources ? setting.BASE_URL : prefix) + (folder || 'static/images/') + name
}
