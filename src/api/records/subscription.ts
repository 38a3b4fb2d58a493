import type { Flag, Numeric } from '../types'

/** A column: a category of articles to which users can subscribe. */
export interface ColumnRecord {
  id: number
  key: string
  title: string
  thumb?: string
  description?: string
  marked_users_count?: Numeric
  /** Whether the user has subscribed to the column. */
  is_bookmark?: Flag
  /** The articles of the column. Lists of columns do not contain them. */
  articles?: ColumnArticleRecord[]
}

export interface ColumnArticleRecord {
  id: number
  title: string
  description?: string
  created_at?: string
  /** A link that opens instead of the article: a text that contains a web address, or a path in the app. */
  redirect_link?: string
  content?: string
}

/** A collection of projects that the site's editors have selected. */
export interface HouseCollectionRecord {
  title: string
  thumb?: string
}
