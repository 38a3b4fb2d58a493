import type { Flag, Id, Numeric } from '../types'

export interface MenuNodeRecord {
  key?: string
  title: string
  url?: string
  /** Lines of the form key=value. */
  url_params?: string
  icon?: string
  /** A small picture for the icon's corner. */
  effect?: string
  /** 1: the icon stays active when it is tapped again. */
  noActive_show?: Numeric
  nodes?: MenuNodeRecord[]
}

/** An item of a push space: an advert, a banner, a card of a feed. */
export interface PushResourceRecord {
  id?: Id
  /** Present when a click is to be logged. */
  resource_id?: Id
  /** Present when the space lies inside another object. */
  inner_object_id?: Id
  /** A web address, an app path, or "/" or empty for none. */
  url?: string
  title?: string
  desc?: string
  thumb?: string
}

export interface PushSpaceRecord<Item = PushResourceRecord> {
  /** `jump_url` is up to three parts joined by "|": title, link, icon. */
  space: { title?: string; jump_url?: string }
  data: Item[]
}

/** A node of an option tree. */
export type CategoryNodeRecord = {
  title: string
  key: Id
  id?: Id
  pid?: Id
  /** "lng,lat" */
  map?: string
  nodes?: CategoryNodeRecord[]
  /** The stations of a metro line. */
  metros?: CategoryNodeRecord[]
}

/** An option set of the site settings. */
export interface CategoryRecord {
  title?: string
  items: CategoryNodeRecord[]
}

/** One filter of a list page. */
export interface FilterDefinitionRecord {
  /** Names the options in the site settings and, without an `alias`, the request parameter. */
  key: string
  alias?: string
  title: string
  /** "cate" stands under the location tab, "price" under the price tab, any other in a tab of its own. */
  type?: string
  /** The operator that its values are sent with: "lk", "eq", "bt" … */
  symbol?: string
  /** The parameter that a choice of the second level is stored under. */
  second_key?: string
  /** A second parameter that is sent with this filter's operator. */
  secondKey?: string
  /** The filter is offered only while this plugin is on. */
  plugin?: string
  is_multi?: Flag
}

export interface PluginRecord {
  name: string
  enabled: boolean | Numeric
}

/** Which outside services are switched on, by channel: "wechat.app", "alipay.app". */
export type ThirdServiceSwitches = Partial<Record<'login' | 'payment', Partial<Record<string, boolean | Numeric>>>>

/** A privacy number. */
export interface SecretNoRecord {
  secret_no?: string
  extension_no?: Numeric
  /** The number is dialled with its extension. */
  is_secret_no_enabled?: Flag
}

export interface VersionRecord {
  download_url?: string
  version_code?: Numeric
  is_force?: Flag
}
