/** The filters of a list page, read from the site settings. */
import { getSetting } from '@/api'
import type { CategoryNodeRecord, CategoryRecord, FilterDefinitionRecord } from '@/api/records/site'
import { filterDefinitions } from '@/mixin'
import { useGlobalStore } from '@/store'
import { formatCategoryData, isOff } from '@/utils'

/** A definition with its options, "不限" first. Its `key` is the request parameter. */
export interface Filter extends Omit<FilterDefinitionRecord, 'alias'> {
  nodes: CategoryNodeRecord[]
}

type OptionSource = CategoryRecord | CategoryNodeRecord[] | undefined

export function toFilter({ alias, ...definition }: FilterDefinitionRecord, source: OptionSource): Filter {
  const key = alias || definition.key
  const nodes = Array.isArray(source)
    ? formatCategoryData(source, definition.second_key === key ? 'nodes' : 'metros', true)
    : formatCategoryData(source?.items, 'nodes', true)
  return { ...definition, key, nodes }
}

async function optionSource({ key, type }: FilterDefinitionRecord): Promise<OptionSource> {
  if (type === 'cate') return (await getSetting<OptionSource>({ key, type })).data
  return (await getSetting<Record<string, OptionSource>>({ key, type: 'category' })).data?.[key]
}

export const isPluginOn = (name: string) => useGlobalStore().actionGetPlugin(name)

export async function loadFilters(entry: string, showLine: boolean): Promise<Filter[]> {
  const withLine = showLine && !isOff(useGlobalStore().getGlobalControl['control.line_switch'])
  const filters: Filter[] = []
  for (const definition of await filterDefinitions(entry)) {
    if (definition.key === 'line' && !withLine) continue
    filters.push(toFilter(definition, await optionSource(definition)))
  }
  return filters
}

/** Resolves to the filters whose plugin is on. Unlike `loadFilters`, this may need a request for the plugins. */
export async function offered(filters: Filter[]): Promise<Filter[]> {
  const kept: Filter[] = []
  for (const filter of filters) if (!filter.plugin || (await isPluginOn(filter.plugin))) kept.push(filter)
  return kept
}
