import type { FormOption } from '@/api/records/form'
import type { FormField } from './build'
import { titlesOf } from './options'
import { isEmpty, sameValue, textOf } from './values'

/**
 * A field's options on two levels, such as districts and their quarters. A place in it is one position or two.
 * As in a list, "不限" comes first where nothing need be chosen.
 */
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
  const nodesAt = ([top = -1, child = -1]: number[]) => [tops[top], childrenOf(top)[child]]

  /** The place of a top node and, if it has that child, of the child. Empty for an unknown top node. */
  function placeOfPair(topValue: unknown, childValue?: unknown): number[] {
    const top = indexIn(tops, topValue)
    return [top, indexIn(childrenOf(top), childValue)].filter((index) => index >= 0)
  }

  /** The place of the node of that value, on either level. */
  function placeOf(value: unknown): number[] {
    const parent = tops.findIndex((_, top) => indexIn(childrenOf(top), value) >= 0)
    return parent < 0 || indexIn(tops, value) >= 0 ? placeOfPair(value) : [parent, indexIn(childrenOf(parent), value)]
  }

  return {
    placeOf,
    placeOfPair,
    columns: ([top = 0]: number[]) => [titlesOf(tops), ...(isDeep ? [titlesOf(childrenOf(top))] : [])],
    /** The values of the top node and of the child; "" for one that is not there. */
    valuesAt: (place: number[]) => nodesAt(place).map((node) => node?.[valueKey] ?? ''),
    textAt: (place: number[]) =>
      nodesAt(place)
        .flatMap((node) => (node ? textOf(node.title) : []))
        .join('-'),
  }
}

export type OptionTree = ReturnType<typeof optionTree>
