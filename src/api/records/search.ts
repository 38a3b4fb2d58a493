import type { Flag, Numeric } from '../types'
import type { HouseRecord } from './house'

/** The numbers of projects, listings, communities and articles whose title contains the keyword of a search. */
export type SearchCountRecord = Partial<Record<`${'house' | 'sale' | 'rent' | 'community' | 'news'}_count`, Numeric>>

/** A ranking of new-home projects, for example by popularity. */
export interface RankRecord {
  id: number
  title: string
  /** The key of a built-in ranking, such as "hot_rank" (the most popular projects). All other rankings have no key. */
  key?: string
  is_preset?: Flag
  background_color?: string
  background_image?: string
  /** When the ranking was last updated. The field's name is misleading. */
  date_add?: string
  share_title?: string
  share_icon?: string
  share_desc?: string
  /** The new-home projects in the ranking. The best one comes first. */
  object?: HouseRecord[]
  /** The titles of the projects in the ranking. Only present in the list of all rankings. */
  rank_data?: { object?: { title: string } }[]
}

export interface ShortLinkRecord {
  /** 2 if the short link opens the URL in `wechat_url_link`. With any other value, it opens the page in `url`. */
  type?: Numeric
  /** The page that the short link opens, as a web address or as a path on the site's mobile website. */
  url?: string
  wechat_url_link?: string
}
