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
   * With 1, the selected menu entry stays selected when the user taps it again. Otherwise, the second tap deselects it.
   */
  noActive_show?: Numeric
  nodes?: MenuNodeRecord[]
}

/**
 * An item in a push space. A push space is a spot in the app that the site's editors fill with items, such as a banner
 * with adverts.
 */
export interface PushResourceRecord {
  id?: Id
  /**
   * The id with which the app reports each tap on the item to the server. If the id is missing, taps are not counted.
   */
  resource_id?: Id
  /**
   * The site's editors can add an advert or another item to the page of a single record, such as a new-home project.
   * This field then contains the id of that record.
   */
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
   * The title of a push space (a spot in the app that the site's editors fill, such as a banner), and its "more" link.
   * `jump_url` contains the link's title, path and icon as one text: "title|path|icon".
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
  /**
   * The position of a place on the map, as "longitude,latitude". Only options that are places have this field, such as
   * the districts in a filter.
   */
  map?: string
  nodes?: CategoryNodeRecord[]
  /** The stations of a metro line. Only options that are metro lines have this field. */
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
   * The operator with which the server compares a record with the selected option, such as "eq" (equals) or "lk"
   * (contains). The app writes the operator before the option's key: `region=eq:3`.
   */
  symbol?: string
  /**
   * Only for a filter with two levels of options, such as metro lines and their stations: the request parameter for the
   * selected option of the second level. For a station, this is "cate_metro".
   */
  second_key?: string
  /**
   * The request parameter for the second level of a filter's options, such as "cate_metro" for the stations of a metro
   * line. Missing if both levels have the same parameter. `second_key` then still contains it.
   */
  secondKey?: string
  /**
   * Some filters of a list page belong to a plugin, which is an optional part of the site. This field then contains the
   * plugin's name, and the app only shows the filter if the plugin is on.
   */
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
  /**
   * Whether `secret_no` is a privacy number: a number that forwards the call, so that the caller does not see the
   * person's own number. For a privacy number, the app also has to dial the extension in `extension_no`.
   */
  is_secret_no_enabled?: Flag
}

export interface VersionRecord {
  download_url?: string
  version_code?: Numeric
  is_force?: Flag
}
