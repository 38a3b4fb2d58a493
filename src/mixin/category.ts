import { api, getSetting, type Row } from '@/api'
import type { CategoryNodeRecord, CategoryRecord } from '@/api/records/site'
import type { Query, QueryInput } from '@/runtime'
import { fillQuery } from '@/utils'

interface CategoryRequest {
  /** The keys of option sets in the site's settings, for example "ask" for the categories of questions. */
  settingKey?: string[]
  /** The keys of option trees in the site's settings, for example "area" for districts and their neighbourhoods. */
  settingCate?: string[]
  /** Requests for records that a field offers as options, for example projects. */
  settingModels?: {
    key: string
    /** The API path, by default `key`. */
    url?: string
    /** The parameters of the request. "[id]" is a placeholder for the parameter `id` in the URL of the page. */
    query?: QueryInput
  }[]
  /** The keys of single settings, such as "website.website_name", or of groups of settings, such as "points". */
  settingSystem?: string[]
}

/** Loads the value of a single setting, such as "website.phone", or a group of settings, such as "points". */
async function readSystem(key: string) {
  const { data, message } = await getSetting<unknown>({ key })
  // The value of a single setting is in `message`. `data` is then missing, an empty text or an empty list.
  const isSingle = data == null || data === '' || (Array.isArray(data) && !data.length)
  return { data: isSingle ? message : data }
}

/** Loads the options of a site setting, for example "ask" for the categories of questions. */
export async function categoryItems(key: string): Promise<CategoryNodeRecord[]> {
  const { data } = await getSetting<Partial<Record<string, CategoryRecord>>>({ key, type: 'category' })
  return data?.[key]?.items ?? []
}

/** Loads the districts of the city (the code calls them regions), each with its neighbourhoods. */
export const loadRegions = () => getSetting<CategoryNodeRecord[]>({ key: 'area', type: 'cate' })

/** Loads options, records and settings in parallel. Resolves to an object with a property for each requested key. */
export async function getConformCategoryData(request: CategoryRequest, pageQuery: Query = {}): Promise<Row> {
  const { settingKey = [], settingCate = [], settingModels = [], settingSystem = [] } = request
  const reads = new Map<string, Promise<{ data?: unknown }>>()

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
  const others = [...reads.keys()].map((key, index) => [key, answers[index]!.data])
  return { ...categories?.data, ...Object.fromEntries(others) }
}

/** Converts options from the site's settings to options of a form field. */
export function settingOptions(list?: readonly CategoryNodeRecord[], childKey = 'nodes'): CategoryNodeRecord[] {
  return (list ?? []).map((item) => {
    const { title, key, id, pid } = item
    const children = settingOptions(item[childKey as 'nodes'])
    return {
      title,
      // A field treats the number 0 as no selection. That is right for "不限" (any), but not for an option such as "0厅".
      key: key === 0 && title !== '不限' ? '0' : key,
      ...(id != null && { id }),
      ...(pid != null && { pid }),
      ...(children.length > 0 && { [childKey]: children }),
    }
  })
}
