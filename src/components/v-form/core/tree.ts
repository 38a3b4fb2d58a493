import type { FormOption } from '@/api/records/form'
import type { FormField } from './build'
import { titlesOf } from './options'
import { isEmpty, sameValue, textOf } from './values'

/**
 * Returns functions for a picker with options on two levels, such as metro lines and their stations. A "path" contains
 * the index of the selected option on each level: `[2, 0]` is the line at index 2 and its first station.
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
  /** Returns the options at two indexes, such as a metro line and its station. Each of them can be undefined. */
  const nodesAt = ([top = -1, child = -1]: number[]) => [tops[top], childrenOf(top)[child]]

  /** Finds a path by two values, one for each level. */
  function pathOfPair(topValue: unknown, childValue?: unknown): number[] {
    const top = indexIn(tops, topValue)
    return [top, indexIn(childrenOf(top), childValue)].filter((index) => index >= 0)
  }

  /** Finds a path by a single value, which can belong to an option on either level. */
  function pathOf(value: unknown): number[] {
    const top = indexIn(tops, value)
    if (top >= 0) return [top]
    const parent = tops.findIndex((_, at) => indexIn(childrenOf(at), value) >= 0)
    return parent < 0 ? [] : [parent, indexIn(childrenOf(parent), value)]
  }

  return {
    pathOf,
    pathOfPair,
    columns: ([top = 0]: number[]) => [titlesOf(tops), ...(isDeep ? [titlesOf(childrenOf(top))] : [])],
    /** Returns the values of the two options on a path. If the path has no second option, its value is "". */
    valuesAt: (path: number[]) => nodesAt(path).map((node) => node?.[valueKey] ?? ''),
    textAt: (path: number[]) =>
      nodesAt(path)
        .flatMap((node) => (node ? textOf(node.title) : []))
        .join('-'),
  }
}

export type OptionTree = ReturnType<typeof optionTree>

/** Returns the option tree of a field of the type "cascader" or "ajax". */
export const treeOf = (field: FormField) =>
  field.type === 'ajax'
    ? optionTree(field, 'key', field.sql?.nodes)
    : optionTree(field, field.value_key ?? 'id', field.children_key)
