import type { Flag, Id, Numeric } from '../types'

export interface MenuNodeRecord {
  key?: string
  title: string
  url?: string
  /** The query parameters for the page that the menu entry opens. Each line of this text has the form "key=value". */
  url_params?: string
  icon?: string
  /** The URL of a small picture that the app shows in a corner of the menu entry's icon. */
  effect?: string
  /**
   * What happens when the user taps the selected menu entry again: with 1, it stays selected. Otherwise, it is
   * deselected.
   */
  noActive_show?: Numeric
  nodes?: MenuNodeRecord[]
}

/**
 * An item in a part of the app that the site's editors can fill, such as a picture in a banner. The server calls such a
 * part a push space.
 */
export interface PushResourceRecord {
  id?: Id
  /**
   * The id with which the app reports to the server that a user has tapped this item. If it is missing, taps are not
   * counted.
   */
  resource_id?: Id
  /** Only for an item that the editors have added to the page of a new-home project: the id of this project. */
  inner_object_id?: Id
  /**
   * The page that opens when the user taps the item: a web address, or a path in the app. If it is empty or "/",
   * nothing opens.
   */
  url?: string
  title?: string
  desc?: string
  thumb?: string
}

export interface PushSpaceRecord<Item = PushResourceRecord> {
  /**
   * The title of a part of the app that the site's editors can fill, and a link to more content. The link (`jump_url`)
   * is a text with a title, a path and the name of an icon, separated by "|".
   */
  space: { title?: string; jump_url?: string }
  data: Item[]
}

/** An option in a tree of options. For example, a district is an option, and contains its neighbourhoods as `nodes`. */
export type CategoryNodeRecord = {
  title: string
  key: Id
  id?: Id
  pid?: Id
  /** If the option is a place, such as a district: its position on the map, as "longitude,latitude". */
  map?: string
  nodes?: CategoryNodeRecord[]
  /** If the option is a metro line: its stations. */
  metros?: CategoryNodeRecord[]
}

/** A set of options from the site settings, for example all types of property. */
export interface CategoryRecord {
  title?: string
  items: CategoryNodeRecord[]
}

/** A filter that the user can set on a page with a list, for example for the price. */
export interface FilterDefinitionRecord {
  /**
   * The key of the site setting that contains the options of this filter. It is also the name of the request parameter,
   * unless the filter has an `alias`.
   */
  key: string
  alias?: string
  title: string
  /**
   * The tab on which the user finds this filter: "cate" is the tab for the location, "price" the tab for the price. A
   * filter with any other type has a tab of its own.
   */
  type?: string
  /**
   * How the server compares a record with the selected option, such as "eq" (equals) or "lk" (contains). The app writes
   * it before the option's key: `region=eq:3`.
   */
  symbol?: string
  /**
   * The request parameter for an option on the second level. In a filter for metro lines, for example, the second level
   * contains the stations of the selected line.
   */
  second_key?: string
  /**
   * A second request parameter that also uses the operator in `symbol`. In the filter for metro lines, this is
   * `cate_metro`, the parameter for the station.
   */
  secondKey?: string
  /** The name of a plugin (an optional part of the site). The app only shows the filter if this plugin is on. */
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
 * The number that the app dials to call a person. This is either the person's own number, or a privacy number, which
 * forwards the call so that the caller does not see the person's own number.
 */
export interface SecretNoRecord {
  secret_no?: string
  extension_no?: Numeric
  /** Whether `secret_no` is a privacy number. If so, the app also has to dial the extension in `extension_no`. */
  is_secret_no_enabled?: Flag
}

export interface VersionRecord {
  download_url?: string
  version_code?: Numeric
  is_force?: Flag
}
