import type { FormOption } from '@/api/records/form'
import type { FormField } from './build'
import { titlesOf } from './options'
import { isEmpty, sameValue, textOf } from './values'

/** Returns functions for options on two levels, such as metro lines and their stations. */
export function optionTree(
  { required, options = [] }: Pick<FormField, 'required' | 'options'>,
  valueKey: string,
  childrenKey = 'nodes',
) {
  const tops = required || !options.length ? options : [{ title: '不限' }, ...options]

  function childrenOf(top: number): FormOption[] {
    const children = tops[top]?.[childrenKey]
    return Array.isArray(children) ? children : []
  }

  const isDeep = tops.some((_, top) => childrenOf(top).length)

  const indexIn = (nodes: FormOption[], value: unknown) =>
    isEmpty(value) ? -1 : nodes.findIndex((node) => sameValue(node[valueKey], value))
  /** Returns the line and the station at a place. `[2, 0]` is the place of a line's first station. */
  const nodesAt = ([top = -1, child = -1]: number[]) => [tops[top], childrenOf(top)[child]]

  /** Returns the place of the line and the station with these values. */
  function placeOfPair(topValue: unknown, childValue?: unknown): number[] {
    const top = indexIn(tops, topValue)
    return [top, indexIn(childrenOf(top), childValue)].filter((index) => index >= 0)
  }

  /** Returns the place of the line or the station with this value. */
  function placeOf(value: unknown): number[] {
    const top = indexIn(tops, value)
    if (top >= 0) return [top]
    const parent = tops.findIndex((_, at) => indexIn(childrenOf(at), value) >= 0)
    return parent < 0 ? [] : [parent, indexIn(childrenOf(parent), value)]
  }

  return {
    placeOf,
    placeOfPair,
    columns: ([top = 0]: number[]) => [titlesOf(tops), ...(isDeep ? [titlesOf(childrenOf(top))] : [])],
    /** Returns the values of the line and of the station. Without a station, its value is "". */
    valuesAt: (place: number[]) => nodesAt(place).map((node) => node?.[valueKey] ?? ''),
    textAt: (place: number[]) =>
      nodesAt(place)
        .flatMap((node) => (node ? textOf(node.title) : []))
        .join('-'),
  }
}

export type OptionTree = ReturnType<typeof optionTree>
