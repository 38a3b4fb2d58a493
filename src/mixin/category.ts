import { api, getSetting, type Row } from '@/api'
import type { CategoryNodeRecord, CategoryRecord } from '@/api/records/site'
import type { Query, QueryInput } from '@/runtime'
import { fillQuery } from '@/utils'

interface CategoryRequest {
  /**
   * The keys of the option sets to load from the site's settings, for example "ask" for the categories of questions.
   */
  settingKey?: string[]
  /**
   * The keys of the option trees to load from the site's settings, for example "area" for the regions and their
   * districts.
   */
  settingCate?: string[]
  /**
   * The requests for records that a form field offers as options, for example the projects that a viewing tour visits.
   * `url` is the path of the request, by default `key`. In `query`, a value like "[id]" is replaced by the parameter
   * `id` in the URL of the current page.
   */
  settingModels?: { key: string; url?: string; query?: QueryInput }[]
  /**
   * The keys of the settings to load. For example, "points" loads a whole group of settings, and "website.website_name"
   * a single one. A string may contain several keys, separated by ",".
   */
  settingSystem?: string[]
}

/**
 * Loads a group of settings or a single setting. The server returns the value of a single setting in `message`,
 * sometimes together with an empty list in `data`. This function removes the list, because callers use `message` only
 * if there is no `data`.
 */
async function readSystem(key: string) {
  const { data, message } = await getSetting<unknown>({ key })
  return { data: Array.isArray(data) && !data.length ? undefined : data, message }
}

/**
 * Resolves to the options of an option set in the site's settings, for example to the categories of questions. Resolves
 * to an empty list if the set does not exist.
 */
export async function categoryItems(key: string): Promise<CategoryNodeRecord[]> {
  const { data } = await getSetting<Partial<Record<string, CategoryRecord>>>({ key, type: 'category' })
  return data?.[key]?.items ?? []
}

/** Loads the regions of the city, each with its districts. */
export const loadRegions = () => getSetting<CategoryNodeRecord[]>({ key: 'area', type: 'cate' })

/**
 * Loads all requested options, lists and settings in parallel. Resolves to an object with the results. The property
 * names are the requested keys. Rejects if one of the requests fails.
 */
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

/**
 * Converts options from the site's settings to the options of a form field. `childKey` is the name of the property that
 * contains the child options of an option, such as the stations of a metro line.
 */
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
