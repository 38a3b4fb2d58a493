import { setting } from '@/setting'
import { versionUrl } from './paths'
import type { Params } from './types'

/** The query text of a record. A list gives one `key[]` pair per item. */
function addQueryString(data: Params): string {
  const pair = (key: string, value: unknown) => `${key}=${encodeURIComponent(String(value ?? ''))}`
  return Object.entries(data)
    .filter(([, value]) => value !== undefined)
    .flatMap(([key, value]) => (Array.isArray(value) ? value.map((item) => pair(`${key}[]`, item)) : pair(key, value)))
    .join('&')
}

function versionSegment(path: string): string {
  if (versionUrl.none.includes(path)) return ''
  return versionUrl.v2.includes(path) ? 'v2/' : `${setting.version}/`
}

/** The full address of an API path. */
export function apiUrl(path: string, query: Params = {}): string {
  const search = Object.keys(query).length ? `?${addQueryString(query)}` : ''
  if (/https?:\/\//.test(path)) return path + search
  const segment = versionSegment(path)
  const versioned = path.includes('plugin/') ? path.replace('plugin/', `plugin/${segment}`) : segment + path
  return `${setting.BASE_URL}api/${versioned}${search}`
}
