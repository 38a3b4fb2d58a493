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
  /**
   * The articles in this column, which is a series of articles. The server leaves them out if the app requests several
   * columns at once.
   */
  articles?: ColumnArticleRecord[]
}

export interface ColumnArticleRecord {
  id: number
  title: string
  description?: string
  created_at?: string
  /**
   * If this link is not empty, the app opens it instead of the article. It is a path in the app, such as
   * "/sale/detail?id=5", or a URL. There may be other text before and after the URL.
   */
  redirect_link?: string
  content?: string
}

/** A collection of new-home projects that the site's editors have selected. */
export interface HouseCollectionRecord {
  title: string
  thumb?: string
}
