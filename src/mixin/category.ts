import { api, getSetting, type Row } from '@/api'
import type { CategoryNodeRecord, CategoryRecord } from '@/api/records/site'
import type { Query, QueryInput } from '@/runtime'
import { fillQuery } from '@/utils'

interface CategoryRequest {
  /** Option sets of the site settings. Each is returned with its `items`. */
  settingKey?: string[]
  /** Option trees of the site settings. */
  settingCate?: string[]
  /** Lists from the server. A query value "[name]" is replaced by that value of the page's query. */
  settingModels?: { key: string; url?: string; query?: QueryInput }[]
  /** Single settings or whole groups. A string may contain several, separated by ",". */
  settingSystem?: string[]
}

/** Reads one setting. Ignores the empty list that the server sends as `data` beside a value in `message`. */
async function readSystem(key: string) {
  const { data, message } = await getSetting<unknown>({ key })
  return { data: Array.isArray(data) && !data.length ? undefined : data, message }
}

/** Resolves to the options of a set in the site settings, or to an empty list. */
export async function categoryItems(key: string): Promise<CategoryNodeRecord[]> {
  const { data } = await getSetting<Partial<Record<string, CategoryRecord>>>({ key, type: 'category' })
  return data?.[key]?.items ?? []
}

/** Loads the city's regions with their districts. */
export const loadRegions = () => getSetting<CategoryNodeRecord[]>({ key: 'area', type: 'cate' })

/** Loads all requested lists and settings in parallel. Resolves to one object by key; rejects if one of them fails. */
export async function getConformCategoryData(request: CategoryRequest, pageQuery: Query = {}): Promise<Row> {
  const { settingKey = [], settingCate = [], settingModels = [], settingSystem = [] } = request
  const reads = new Map<string, Promise<{ data?: unknown; message?: unknown }>>()

  for (const key of settingCate) reads.set(key, getSetting({ key, type: 'cate' }))
  for (const { key, url = key, query = {} } of settingModels) {
    reads.set(key, api.getFormModelsData({ url, query: fillQuery(query, pageQuery) }))
  }
  for (const key of settingSystem.flatMap((keys) => keys.split(','))) {
    if (!reads.has(key)) reads.set(key, readSystem(key))
  }

  const [categories, ...answers] = await Promise.all([
    settingKey.length ? getSetting({ key: settingKey, type: 'category' }) : undefined,
    ...reads.values(),
  ])
  const others = [...reads.keys()].map((key, index) => [key, answers[index]!.data ?? answers[index]!.message])
  return { ...categories?.data, ...Object.fromEntries(others) }
}

/** Returns the option tree of a settings list. Children are in `childKey`. */
export function settingOptions(list?: readonly CategoryNodeRecord[], childKey = 'nodes'): CategoryNodeRecord[] {
  return (list ?? []).map((item) => {
    const { title, key, id, pid } = item
    const children = settingOptions(item[childKey as 'nodes'])
    return {
      title,
      key,
      ...(id != null && { id }),
      ...(pid != null && { pid }),
      ...(children.length > 0 && { [childKey]: children }),
    }
  })
}
