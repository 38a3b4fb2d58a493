import type { Flag, Numeric } from '../types'
import type { HouseRecord } from './house'

/** The number of records of each type that match the search. */
export type SearchCountRecord = Partial<Record<`${'house' | 'sale' | 'rent' | 'community' | 'news'}_count`, Numeric>>

/** A ranking of new-home projects. */
export interface RankRecord {
  id: number
  title: string
  /** The key of a preset ranking. Other rankings have no key. */
  key?: string
  is_preset?: Flag
  background_color?: string
  background_image?: string
  /** The time of the ranking's last update. */
  date_add?: string
  share_title?: string
  share_icon?: string
  share_desc?: string
  /** The projects in the ranking, best first. */
  object?: HouseRecord[]
  /** The titles of the ranked projects. The list of all rankings has this field instead of `object`. */
  rank_data?: { object?: { title: string } }[]
}

export interface ShortLinkRecord {
  /** If this is 2, the short link opens `wechat_url_link`. Otherwise it opens `url`. */
  type?: Numeric
  /** A web address, or a path on the mobile website. */
  url?: string
  wechat_url_link?: string
}
