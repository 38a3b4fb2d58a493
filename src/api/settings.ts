import { ref } from 'vue'
import { send } from '@/platform/http'
import { setting } from '@/setting'
import { get } from './base'
import { ApiError } from './failure'
import { tidy } from './request'
import type { Id, Params, Row } from './types'

export type SettingValue = string | number | boolean | string[] | null | undefined
type SettingType = 'system' | 'cate' | 'category' | 'meta' | 'menu' | 'seo' | 'fragment' | 'plugin' | 'link'

export interface SettingLookup {
  key?: string | readonly string[]
  /** The section of the settings that contains `key`. The default is "system". */
  type?: SettingType
  /** The value that the API returns if the setting is missing. */
  defaultData?: string | number
  id?: Id
}

/**
 * The response to a request for settings. The value of a single setting, such as "website.phone", is in `message`.
 * Anything else, such as the whole group "website", is in `data`.
 */
interface SettingAnswer<Data> {
  status: string
  code: number
  message?: SettingValue
  data?: Data
}

type SystemConfig = Partial<Record<SettingType, Row>>

let systemConfig: Promise<SystemConfig> | undefined

/** Whether the site's settings (`system_setting.json`) have been loaded. */
export const hasSystemConfig = ref(false)

/** After how many milliseconds the browser's copy of the settings is refreshed, so that the start is not slower. */
const REFRESH_DELAY = 5000

async function fetchSystemConfig(): Promise<SystemConfig> {
  const url = `${setting.PC_BASE_URL}/system_setting.json`
  const { statusCode, data, headers } = await send({ url }).report
  if (statusCode === 200 && data && typeof data === 'object' && !Array.isArray(data)) {
    hasSystemConfig.value = true
    // Without `no-cache`, the browser may use an old copy for days. So refresh this copy for the next start.
    if (!/no-cache|no-store/.test(headers?.get('Cache-Control') ?? ''))
      setTimeout(() => send({ url, cache: 'no-cache' }), REFRESH_DELAY)
    return tidy(data, 0) as SystemConfig
  }
  // Let the next call of `getSystemConfig` send a new request.
  systemConfig = undefined
  throw new ApiError('unanswered', '服务器连接错误！')
}

const getSystemConfig = () => (systemConfig ??= fetchSystemConfig())

const pick = (section: Row, names: readonly string[]) => Object.fromEntries(names.map((name) => [name, section[name]]))

function readSystem(groups: Row, key: string | readonly string[]): Partial<SettingAnswer<unknown>> {
  const groupOf = (text: string) => groups[text.split('.')[0]!] as Record<string, SettingValue> | undefined
  const valueOf = (text: string) => groupOf(text)?.[text.split('.')[1]!]
  if (typeof key !== 'string')
    return { data: Object.fromEntries(key.filter(groupOf).map((text) => [text, valueOf(text)])) }
  return key.includes('.') ? { message: valueOf(key) } : { data: groupOf(key) ?? {} }
}

function readSection(
  config: SystemConfig,
  { key = '', type = 'system' }: SettingLookup,
): Partial<SettingAnswer<unknown>> {
  const section = config[type] ?? {}
  const name = String(key)
  switch (type) {
    case 'system':
      return readSystem(section, key)
    case 'category':
      return { data: pick(section, name.split(',')) }
    case 'meta':
      return section[name] ? { data: pick(section, [name]) } : {}
    case 'menu':
      return { data: (Object.values(section) as Row[]).findLast((menu) => menu.key === name) ?? {} }
    case 'link':
      return { data: section }
    default: {
      if (typeof key === 'string') return { data: section[key] }
      const present = key.filter((each) => section[each])
      return { data: pick(section, present) }
    }
  }
}

/** Returns the query parameters for requesting a setting from the API. */
export function lookupQuery({ key, defaultData = '', type = 'system', id }: SettingLookup): Params {
  return { config_key: key, default: defaultData, type, ...(id ? { id } : {}) }
}

/** Reads settings from the file `system_setting.json`. Only those for SMS codes in forms come from the API. */
export async function getSetting<Data = Row>(lookup: SettingLookup): Promise<SettingAnswer<Data>> {
  const isForSmsCodes = typeof lookup.key === 'string' && lookup.key.includes('control_form.')
  if (isForSmsCodes) return get<Data>('settings', lookupQuery(lookup), { keep: true })
  return { status: 'success', code: 0, ...readSection(await getSystemConfig(), lookup) } as SettingAnswer<Data>
}

/**
 * Resolves to the value of one setting of the site, such as "website.phone". Resolves to undefined if the settings
 * cannot be loaded.
 */
export async function settingValue(key: string): Promise<SettingValue> {
  const answer = await getSetting({ key }).catch(() => undefined)
  // Despite its name, `message` is the value of the setting.
  return answer?.message
}
