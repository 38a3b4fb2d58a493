import type { Flag, Numeric } from '../types'

/** A category of articles that a user can subscribe to. */
export interface ColumnRecord {
  id: number
  key: string
  title: string
  thumb?: string
  description?: string
  marked_users_count?: Numeric
  /** The user subscribes to it. */
  is_bookmark?: Flag
  /** Only where one column was asked for. */
  articles?: ColumnArticleRecord[]
}

export interface ColumnArticleRecord {
  id: number
  title: string
  description?: string
  created_at?: string
  /** What opens in its place: words that hold a web address, or a page's path with its query. */
  redirect_link?: string
  content?: string
}

/** Projects that the site's editors have picked. */
export interface HouseCollectionRecord {
  title: string
  thumb?: string
}
