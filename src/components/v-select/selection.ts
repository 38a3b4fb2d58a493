/** Pure functions that update the selection of the filter bar, and convert it to a query. */
import type { CategoryNodeRecord as Option } from '@/api/records/site'
import type { Query } from '@/runtime'
import { isOn, withOperator } from '@/utils'
import type { Filter } from './filters'

/** By request parameter: an option's key, the keys of a multi-choice filter, or under `order` "field.asc". */
export type Selection = Partial<Record<string, string | string[]>>

/** The pages that options open instead of filtering, by filter key and option key. */
export type TurnToKey = Partial<Record<string, Partial<Record<string, string>>>>

/** Returns the key of an option; "" for "不限". */
export const keyOf = (option: Option) => String(option.key || '')

const valuesOf = (selection: Selection, key: string) => [selection[key] || []].flat()

export const hasValue = (selection: Selection, key: string) => valuesOf(selection, key).length > 0

export const isSame = (one: Selection, other: Selection, key: string) =>
  String(valuesOf(one, key)) === String(valuesOf(other, key))

/** Returns whether an option is selected. "不限" is selected if no other option is. */
export function isChosen(selection: Selection, key: string, option: Option): boolean {
  return keyOf(option) ? valuesOf(selection, key).includes(keyOf(option)) : !hasValue(selection, key)
}

/** Returns the selection for the filters in a page's query. */
export function preselected(filters: Filter[], query: Query): Selection {
  const given = filters.filter(({ key }) => query[key])
  return Object.fromEntries(given.map(({ key, is_multi }) => [key, isOn(is_multi) ? [query[key]!] : query[key]]))
}

const isPlace = ({ type }: Filter) => type === 'cate'

/** Removes `map`, the surroundings of a school. A district, a metro line or a keyword replaces them. */
export const withoutSurroundings = ({ map: _map, ...others }: Selection): Selection => others

/** Selects an option of the first level, and clears the selection of the second level. */
export function choose(selection: Selection, filter: Filter, option: Option): Selection {
  const { key, second_key = key } = filter
  const kept = isPlace(filter) ? withoutSurroundings(selection) : selection
  return { ...kept, [second_key]: '', [key]: keyOf(option) }
}

export function toggle(selection: Selection, key: string, option: Option): Selection {
  const tapped = keyOf(option)
  if (!tapped) return { ...selection, [key]: [] }
  const chosen = new Set(valuesOf(selection, key))
  if (!chosen.delete(tapped)) chosen.add(tapped)
  return { ...selection, [key]: [...chosen] }
}

/** Toggles an option of a multi-choice filter, and selects an option of any other filter. */
export const tapChip = (selection: Selection, filter: Filter, option: Option) =>
  isOn(filter.is_multi) ? toggle(selection, filter.key, option) : choose(selection, filter, option)

/** Returns the options of the second level, if the filter has a parameter for them. */
export const childrenOf = (filter: Filter, option?: Option) => (filter.second_key && option?.nodes) || []

/** Returns the option of the first level that is selected, or whose child is selected. */
export function parentOf(selection: Selection, filter: Filter): Option | undefined {
  // The surroundings of a school are a place, too, so "不限" is not selected.
  const isLimited = isPlace(filter) && hasValue(selection, 'map')
  const chosen = (option: Option) => isChosen(selection, filter.key, option) && !(isLimited && !keyOf(option))
  const holdsChoice = (option: Option) => filter.second_key === filter.key && option.nodes?.some(chosen)
  return filter.nodes.find(chosen) ?? filter.nodes.find(holdsChoice)
}

/** Selects an option of the second level, or without `child` ("不限") only the parent. */
export function chooseChild(selection: Selection, filter: Filter, child?: Option): Selection {
  const { key, second_key = key } = filter
  const parent = parentOf(selection, filter)
  if (child) return { ...selection, [second_key]: keyOf(child) }
  return parent ? choose(selection, filter, parent) : selection
}

/** Sorts by an option. The first tap uses the option's default order, each further tap reverses it. */
export function sortBy(selection: Selection, option: Option & { falls?: boolean }): Selection {
  const key = keyOf(option)
  const [first, second] = option.falls ? ['desc', 'asc'] : ['asc', 'desc']
  return { ...selection, order: key && `${key}.${selection.order === `${key}.${first}` ? second : first}` }
}

/**
 * Returns the operator for a request parameter. `secondKey` is the parameter for a filter's child options, whose default
 * operator is "eq" (equal) and not "lk" (like).
 */
function operatorOf(filters: Filter[], key: string): string {
  const filter = filters.findLast((each) => each.key === key || each.secondKey === key)
  return filter?.symbol || (filter && filter.key !== key ? 'eq' : 'lk')
}

/** Converts the selection to the server's format, such as "lk:1||lk:3". */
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

/** Returns the position of the region in a query, so that a map can move there. */
export function mapOf({ region }: Query, filters: Filter[]): string | undefined {
  const places = filters.filter(({ type }) => type === 'cate').flatMap(({ nodes }) => nodes)
  return places.findLast((place) => keyOf(place) === region?.split(':')[1])?.map
}
