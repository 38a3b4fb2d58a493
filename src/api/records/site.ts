import type { Flag, Id, Numeric } from '../types'

export interface MenuNodeRecord {
  key?: string
  title: string
  url?: string
  /** The query parameters for `url`. Each line has the form "key=value". */
  url_params?: string
  icon?: string
  /** The URL of a small picture in a corner of the icon. */
  effect?: string
  /** In a menu above a list, each entry sets a filter. A second tap removes the filter, unless this field is 1. */
  noActive_show?: Numeric
  nodes?: MenuNodeRecord[]
}

/** An item in a push space, for example an advert. A push space is a spot in the app that the site's editors fill. */
export interface PushResourceRecord {
  id?: Id
  /** The id with which the app reports a tap on the item to the server. Without it, taps are not counted. */
  resource_id?: Id
  /** Only set if the item appears on the page of a record, such as a new-home project: the id of this record. */
  inner_object_id?: Id
  /**
   * The page that a tap on the item opens: a web address, or a path in the app. If it is empty or "/", nothing opens.
   */
  url?: string
  title?: string
  desc?: string
  thumb?: string
}

/** A push space (a spot in the app that the site's editors fill) with its items, for example adverts. */
export interface PushSpaceRecord<Item = PushResourceRecord> {
  /** `jump_url` is a link to more content, in the form "title|path|icon". */
  space: { title?: string; jump_url?: string }
  data: Item[]
}

/** An option that can have child options. For example, the `nodes` of a city district are its neighbourhoods. */
export type CategoryNodeRecord = {
  title: string
  key: Id
  id?: Id
  pid?: Id
  /** The position on the map as "longitude,latitude", if the option is a place. */
  map?: string
  nodes?: CategoryNodeRecord[]
  /** The stations of a metro line. Other options do not have this field. */
  metros?: CategoryNodeRecord[]
}

/** A set of options from the site settings, for example all types of property. */
export interface CategoryRecord {
  title?: string
  items: CategoryNodeRecord[]
}

/** A filter that the user can set on a page with a list, for example for the price. */
export interface FilterDefinitionRecord {
  /** The site setting that contains the options. */
  key: string
  /** The request parameter for the selected option. The default is `key`. */
  alias?: string
  title: string
  /**
   * In the filter bar, all filters of the type "cate" share the location tab, and all of the type "price" share the
   * price tab. Any other filter has its own tab.
   */
  type?: string
  /** The operator by which the server compares records with the option, such as "eq" in `region=eq:3`. */
  symbol?: string
  /** The request parameter for a selected child option, such as a station of a metro line. */
  second_key?: string
  secondKey?: string
  /** The filter only appears if this plugin (an optional part of the site) is on. */
  plugin?: string
  is_multi?: Flag
}

export interface PluginRecord {
  name: string
  enabled: boolean | Numeric
}

/** The external logins and payment methods that the site has switched on. Each one has a key, such as "wechat.app". */
export type ThirdServiceSwitches = Partial<Record<'login' | 'payment', Partial<Record<string, boolean | Numeric>>>>

/**
 * The number that the app dials to call a person: their own number, or a privacy number, which forwards the call and
 * hides their own number.
 */
export interface SecretNoRecord {
  secret_no?: string
  extension_no?: Numeric
  /** Whether `secret_no` is a privacy number. The app then also dials the extension in `extension_no`. */
  is_secret_no_enabled?: Flag
}

export interface VersionRecord {
  download_url?: string
  version_code?: Numeric
  is_force?: Flag
}
