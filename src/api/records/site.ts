import type { Flag, Id, Numeric } from '../types'

export interface MenuNodeRecord {
  key?: string
  title: string
  url?: string
  /** Query parameters for the page that the menu entry opens. Each line has the form "key=value". */
  url_params?: string
  icon?: string
  /** The URL of a small picture that is shown in a corner of the icon. */
  effect?: string
  /** 1 if a second tap on the selected menu icon keeps it selected. Otherwise the second tap deselects it. */
  noActive_show?: Numeric
  nodes?: MenuNodeRecord[]
}

/** An item of a push space. A push space is a place in the app that the site's editors fill, such as a banner. */
export interface PushResourceRecord {
  id?: Id
  /** If this is set, the app reports each tap on the item to the server. */
  resource_id?: Id
  /** The id of the project to which the item belongs. Missing if the item belongs to the whole site. */
  inner_object_id?: Id
  /** The target of a tap: a web address or a path in the app. "/" or empty means that there is none. */
  url?: string
  title?: string
  desc?: string
  thumb?: string
}

export interface PushSpaceRecord<Item = PushResourceRecord> {
  /** The push space itself. `jump_url` links to more content: a title, a path and an icon name, separated by "|". */
  space: { title?: string; jump_url?: string }
  data: Item[]
}

/** An option in a tree of options, such as a district with its quarters. */
export type CategoryNodeRecord = {
  title: string
  key: Id
  id?: Id
  pid?: Id
  /** The position as "longitude,latitude". */
  map?: string
  nodes?: CategoryNodeRecord[]
  /** The stations, if this option is a metro line. */
  metros?: CategoryNodeRecord[]
}

/** A set of options from the site settings. */
export interface CategoryRecord {
  title?: string
  items: CategoryNodeRecord[]
}

/** A filter of a list page. */
export interface FilterDefinitionRecord {
  /** The key of the filter's options in the site settings. Without an `alias`, it is also the request parameter. */
  key: string
  alias?: string
  title: string
  /**
   * The tab of the filter bar that contains the filter: "cate" for the location tab, "price" for the price tab. A
   * filter with any other type gets its own tab.
   */
  type?: string
  /** The operator that precedes the value in the request, such as "lk" in `shi=lk:3`. */
  symbol?: string
  /** The request parameter for an option on the second level, such as the station of a metro line. */
  second_key?: string
  /**
   * Another request parameter whose value gets the operator in `symbol`, such as `cate_metro`. A parameter that is only
   * named in `second_key` gets the operator "lk".
   */
  secondKey?: string
  /** The name of a plugin. The filter is only shown if this plugin is on. */
  plugin?: string
  is_multi?: Flag
}

export interface PluginRecord {
  name: string
  enabled: boolean | Numeric
}

/** The external logins and payment methods that are switched on, by channel, such as "wechat.app" or "alipay.app". */
export type ThirdServiceSwitches = Partial<Record<'login' | 'payment', Partial<Record<string, boolean | Numeric>>>>

/** The number to dial for a person: a privacy number that forwards the call, or their plain number. */
export interface SecretNoRecord {
  secret_no?: string
  extension_no?: Numeric
  /** Whether `secret_no` is a privacy number. Then it must be dialled with the extension. */
  is_secret_no_enabled?: Flag
}

export interface VersionRecord {
  download_url?: string
  version_code?: Numeric
  is_force?: Flag
}
