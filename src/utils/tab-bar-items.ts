import { getSetting, type Numeric } from '@/api'
import { isString } from './values'

export interface TabBarItemRecord {
  id?: Numeric
  /** The path of the page that the tab opens, as the address bar shows it. For the home page, it is "/". */
  url?: string
  text?: string
  thumb?: string
  thumb_hover?: string
  /** 1 if the tab is visible. */
  switch?: Numeric
  /** 1 if the tab is a large icon without a label. */
  middle?: Numeric
}

/** The length of the prefix "mobile_navs_3_" in a settings key like "mobile_navs_3_thumb". */
const TAB_PREFIX_LENGTH = 14

/**
 * Loads all items of the tab bar, even hidden ones. The server sends each property of an item as a separate setting.
 * For example, "mobile_navs_3_thumb" becomes the property `thumb` of the item with the key "mobile_navs_3_".
 */
export async function tabBarItems(): Promise<Record<string, TabBarItemRecord>> {
  const answer = await getSetting({ key: 'mobile_navs' }).catch(() => undefined)
  const tabs: Record<string, TabBarItemRecord> = {}
  for (const [key, value] of Object.entries(answer?.data ?? {})) {
    const prefix = key.slice(0, TAB_PREFIX_LENGTH)
    // The site's editors may have pasted a blank before the path of a page.
    tabs[prefix] = { ...tabs[prefix], [key.slice(TAB_PREFIX_LENGTH)]: isString(value) ? value.trim() : value }
  }
  return tabs
}
