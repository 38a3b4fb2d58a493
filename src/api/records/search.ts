import type { Flag, Numeric } from '../types'
import type { HouseRecord } from './house'

/** How many records of each kind a keyword finds. */
export type SearchCountRecord = Partial<Record<`${'house' | 'sale' | 'rent' | 'community' | 'news'}_count`, Numeric>>

/** A ranking of new-home projects. */
export interface RankRecord {
  id: number
  title: string
  /** Names a preset board. */
  key?: string
  is_preset?: Flag
  background_color?: string
  background_image?: string
  /** Its last update. */
  date_add?: string
  share_title?: string
  share_icon?: string
  share_desc?: string
  /** The projects, best first. */
  object?: HouseRecord[]
  /** The same in the list of all rankings. */
  rank_data?: { object?: { title: string } }[]
}

export interface ShortLinkRecord {
  /** 2 leads to `wechat_url_link`. */
  type?: Numeric
  /** A web address, or a path of the mobile site. */
  url?: string
  wechat_url_link?: string
}
