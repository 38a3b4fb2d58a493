/** A landing page about one project or several. */
export interface TopicRecord {
  id: number
  title?: string
  /** The layout: discounts, comparison, festival, video or promotion. */
  category?: 'house_more' | 'house_db' | 'house_jr' | 'house_sp' | 'house_tg'
  object_type?: string
  /** The picture that leads to it from a project's page. */
  button_image?: string
}

/** Money that is won by a passphrase or with the help of friends. */
export interface EnvelopeRecord {
  id: number
  title?: string
  /** The floating entry on a project's page. */
  thumb?: string
  start_time?: string
  end_time?: string
}
