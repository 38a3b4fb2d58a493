import { getSetting, type Numeric } from '@/api'

export interface TabBarItemRecord {
  id?: Numeric
  /** The page's public path: "/" for the home page. */
  url?: string
  text?: string
  thumb?: string
  thumb_hover?: string
  /** 1: the tab is visible. */
  switch?: Numeric
  /** 1: a large icon without a label. */
  middle?: Numeric
}

/** "mobile_navs_3_" of "mobile_navs_3_thumb". */
const TAB_PREFIX_LENGTH = 14

/**
 * Resolves to the site's tabs in order, by key prefix, including disabled ones. Empty if the settings cannot be loaded.
 */
export async function tabBarItems(): Promise<Record<string, TabBarItemRecord>> {
  const answer = await getSetting({ key: 'mobile_navs' }).catch(() => undefined)
  const tabs: Record<string, TabBarItemRecord> = {}
  for (const [key, value] of Object.entries(answer?.data ?? {})) {
    const prefix = key.slice(0, TAB_PREFIX_LENGTH)
    tabs[prefix] = { ...tabs[prefix], [key.slice(TAB_PREFIX_LENGTH)]: value }
  }
  return tabs
}
