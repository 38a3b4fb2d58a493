import type { Flag, Numeric } from '../types'

/** A column: a series of articles to which users can subscribe. */
export interface ColumnRecord {
  id: number
  key: string
  title: string
  thumb?: string
  description?: string
  marked_users_count?: Numeric
  /** Whether the logged-in user has subscribed to the column. */
  is_bookmark?: Flag
  /** The articles in the column. Missing if the app requests several columns at once. */
  articles?: ColumnArticleRecord[]
}

export interface ColumnArticleRecord {
  id: number
  title: string
  description?: string
  created_at?: string
  /** What opens instead of the article: a URL, or the path of a page in the app. Any text around a URL is ignored. */
  redirect_link?: string
  content?: string
}

/** A collection of new-home projects that the site's editors have selected. */
export interface HouseCollectionRecord {
  title: string
  thumb?: string
}
