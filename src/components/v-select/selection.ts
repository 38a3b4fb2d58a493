/** What a tap makes of the filter bar's selection, and what the server is asked for it. Nothing here changes its input. */
import type { CategoryNodeRecord as Option } from '@/api/records/site'
import type { Query } from '@/runtime'
import { isOn, withOperator } from '@/utils'
import type { Filter } from './filters'

/** By request parameter: an option's key, the keys of a multi-choice filter, or under `order` "field.asc". */
export type Selection = Partial<Record<string, string | string[]>>

/** By filter, the options that open a page instead of filtering. */
export type TurnToKey = Partial<Record<string, Partial<Record<string, string>>>>

/** Empty for "不限". */
export const keyOf = (option: Option) => String(option.key || '')

const valuesOf = (selection: Selection, key: string) => [selection[key] || []].flat()

export const hasValue = (selection: Selection, key: string) => valuesOf(selection, key).length > 0

export const isSame = (one: Selection, other: Selection, key: string) =>
  String(valuesOf(one, key)) === String(valuesOf(other, key))

/** "不限" counts as chosen while nothing else is. */
export function isChosen(selection: Selection, key: string, option: Option): boolean {
  return keyOf(option) ? valuesOf(selection, key).includes(keyOf(option)) : !hasValue(selection, key)
}

/** The filters that a page was opened with. */
export function preselected(filters: Filter[], query: Query): Selection {
  const given = filters.filter(({ key }) => query[key])
  return Object.fromEntries(given.map(({ key, is_multi }) => [key, isOn(is_multi) ? [query[key]!] : query[key]]))
}

/** Chooses an option of the first level; what was chosen below the former one goes with it. */
export function choose(selection: Selection, { key, second_key = key }: Filter, option: Option): Selection {
  return { ...selection, [second_key]: '', [key]: keyOf(option) }
}

export function toggle(selection: Selection, key: string, option: Option): Selection {
  const tapped = keyOf(option)
  if (!tapped) return { ...selection, [key]: [] }
  const chosen = new Set(valuesOf(selection, key))
  if (!chosen.delete(tapped)) chosen.add(tapped)
  return { ...selection, [key]: [...chosen] }
}

/** A chip of a multi-choice filter toggles; any other is chosen. */
export const tapChip = (selection: Selection, filter: Filter, option: Option) =>
  isOn(filter.is_multi) ? toggle(selection, filter.key, option) : choose(selection, filter, option)

/** The options of the second level, where the filter has somewhere to keep one. */
export const childrenOf = (filter: Filter, option?: Option) => (filter.second_key && option?.nodes) || []

/** The option of the first level that is chosen, or whose child is. */
export function parentOf(selection: Selection, filter: Filter): Option | undefined {
  const chosen = (option: Option) => isChosen(selection, filter.key, option)
  const holdsChoice = (option: Option) => filter.second_key === filter.key && option.nodes?.some(chosen)
  return filter.nodes.find(chosen) ?? filter.nodes.find(holdsChoice)
}

/** Chooses an option of the second level; with none ("不限"), the parent alone. */
export function chooseChild(selection: Selection, filter: Filter, child?: Option): Selection {
  const { key, second_key = key } = filter
  const parent = parentOf(selection, filter)
  if (child) return { ...selection, [second_key]: keyOf(child) }
  return parent ? choose(selection, filter, parent) : selection
}

/** A first tap sorts as the option begins; each further one turns the order round. */
export function sortBy(selection: Selection, option: Option & { falls?: boolean }): Selection {
  const key = keyOf(option)
  const [first, second] = option.falls ? ['desc', 'asc'] : ['asc', 'desc']
  return { ...selection, order: key && `${key}.${selection.order === `${key}.${first}` ? second : first}` }
}

function operatorOf(filters: Filter[], key: string): string {
  const filter = filters.findLast((each) => each.key === key || each.secondKey === key)
  return filter?.symbol || (filter && filter.key !== key ? 'eq' : 'lk')
}

/** The selection as the server takes it: "lk:1||lk:3". */
export function queryOf(selection: Selection, filters: Filter[]): Query {
  const written = (key: string, value: string) =>
    key === 'order' ? value : withOperator(operatorOf(filters, key), value)
  const keys = Object.keys(selection).filter((key) => hasValue(selection, key))
  return Object.fromEntries(
    keys.map((key) => [
      key,
      valuesOf(selection, key)
        .map((value) => written(key, value))
        .join('||'),
    ]),
  )
}

/** Where a map should move for the region of a query. */
export function mapOf({ region }: Query, filters: Filter[]): string | undefined {
  const places = filters.filter(({ type }) => type === 'cate').flatMap(({ nodes }) => nodes)
  return places.findLast((place) => keyOf(place) === region?.split(':')[1])?.map
}
