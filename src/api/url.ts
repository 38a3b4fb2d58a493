import { setting } from '@/setting'
import { type CallOptions, callOptionsOf } from './call-options'
import type { Params } from './types'

/** Returns the parameters as a URL's query string. A parameter with several values is repeated: `id[]=1&id[]=2`. */
function addQueryString(data: Params): string {
  const pair = (key: string, value: unknown) => `${key}=${encodeURIComponent(String(value ?? ''))}`
  return Object.entries(data)
    .filter(([, value]) => value !== undefined)
    .flatMap(([key, value]) => (Array.isArray(value) ? value.map((item) => pair(`${key}[]`, item)) : pair(key, value)))
    .join('&')
}

/** Returns the full URL for an API path such as "sale/list". */
export function apiUrl(path: string, query: Params = {}, { version }: CallOptions = callOptionsOf(path)): string {
  const search = Object.keys(query).length ? `?${addQueryString(query)}` : ''
  if (/https?:\/\//.test(path)) return path + search
  const segment = version === '' ? '' : `${version ?? setting.version}/`
  const versioned = path.includes('plugin/') ? path.replace('plugin/', `plugin/${segment}`) : segment + path
  return `${setting.BASE_URL}api/${versioned}${search}`
}
