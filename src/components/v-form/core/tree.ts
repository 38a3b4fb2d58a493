import type { FormOption } from '@/api/records/form'
import type { FormField } from './build'
import { titlesOf } from './options'
import { isEmpty, sameValue, textOf } from './values'

/**
 * Returns functions that find and read the options of a field. These options have two levels, such as metro lines and
 * their stations. A `place` is the position of the selected option: `[2, 0]` contains the indexes of a line and of its
 * station, and `[2]` means that no station is selected. If the field is optional, the first option is "不限" (any).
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

  /**
   * Returns the index of a first-level option and the index of its second-level option, for example of a metro line and
   * of its station. Returns an empty list if no first-level option has the value `topValue`.
   */
  function placeOfPair(topValue: unknown, childValue?: unknown): number[] {
    const top = indexIn(tops, topValue)
    return [top, indexIn(childrenOf(top), childValue)].filter((index) => index >= 0)
  }

  /**
   * Returns the indexes of the option with this value: `[2]` for an option on the first level, `[2, 0]` for one on the
   * second level.
   */
  function placeOf(value: unknown): number[] {
    const parent = tops.findIndex((_, top) => indexIn(childrenOf(top), value) >= 0)
    return parent < 0 || indexIn(tops, value) >= 0 ? placeOfPair(value) : [parent, indexIn(childrenOf(parent), value)]
  }

  return {
    placeOf,
    placeOfPair,
    columns: ([top = 0]: number[]) => [titlesOf(tops), ...(isDeep ? [titlesOf(childrenOf(top))] : [])],
    /**
     * Returns two values, for example that of the selected metro line and that of the selected station. If no station
     * is selected, the second value is "".
     */
    valuesAt: (place: number[]) => nodesAt(place).map((node) => node?.[valueKey] ?? ''),
    textAt: (place: number[]) =>
      nodesAt(place)
        .flatMap((node) => (node ? textOf(node.title) : []))
        .join('-'),
  }
}

export type OptionTree = ReturnType<typeof optionTree>
