/** Adds `…_title` fields to records, because they are stored with option keys only. */
import type { Label, Located } from '@/api/records/parts'
import { optionsOf, titleOf, type CategoryName } from '../settings/categories'
import { byRegion, districtOf, lines, stations } from '../settings/places'

const COLOURS = ['#239BE8', '#FF9900', '#3CB950', '#7A56F0', '#E8578A']

/** Returns the options with these keys, each with its own colour. */
export const labelsOf = (category: CategoryName | undefined, keys: unknown): Label[] =>
  [keys].flat().flatMap((key) => {
    const option = category && optionsOf(category).find((item) => item.key === String(key))
    return option ? [{ key: option.key, title: option.title, color: COLOURS[(option.id - 1) % COLOURS.length] }] : []
  })

type Sources = Record<string, CategoryName | undefined>
type Twins<Fields, Value> = { [Field in keyof Fields & string as `${Field}_title`]: Value }

function twins<Fields extends Sources, Value>(
  row: object,
  fields: Fields,
  show: (category: CategoryName, keys: unknown) => Value,
) {
  const values: Record<string, unknown> = { ...row }
  const pairs = Object.entries(fields).flatMap(([field, category]) =>
    category && values[field] !== undefined ? [[`${field}_title`, show(category, values[field])]] : [],
  )
  return Object.fromEntries(pairs) as Partial<Twins<Fields, Value>>
}

/** Returns the `_title` fields for fields with one option key. `fields` has the option set of each field. */
export const titles = <Fields extends Sources>(row: object, fields: Fields) => twins(row, fields, titleOf)

/** The same as `titles`, for fields with several option keys. */
export const labels = <Fields extends Sources>(row: object, fields: Fields) => twins(row, fields, labelsOf)

export const roomTitles = (row: object) =>
  titles(row, { shi: 'shi', ting: 'ting', wei: 'wei', chu: 'chu', yangtai: 'yangtai' })

export const placeTitles = ({ region, cate_line, cate_metro }: Located) => ({
  region_title: districtOf(region)?.title ?? '',
  cate_line_title: lines.find((line) => line.key === String(cate_line))?.title ?? '',
  cate_metro_title: stations.find((station) => station.key === String(cate_metro))?.title ?? '',
})

const onLine = ({ cate_line, cate_metro }: Pick<Located, 'cate_line' | 'cate_metro'>) => [cate_line, cate_metro]

/**
 * For the `fields` of a list: filtering by district includes its quarters, and filtering by metro line its stations.
 */
export const byPlace = { ...byRegion, line: onLine, cate_line: onLine, metro: onLine, cate_metro: onLine }
