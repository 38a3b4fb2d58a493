/** Types for the records in the feeds of the app's discover page. */
import type { Flag, Numeric } from '../types'
import type { NewsRecord } from './content'
import type { OfProject } from './house'
import type { Link, Picture, Rooms } from './parts'
import type { PersonRecord } from './person'
import type { PushResourceRecord } from './site'

/** An article that the site's editors recommend in a feed of the discover page. */
export interface PushedArticleRecord extends PushResourceRecord, Pick<NewsRecord, 'category' | 'author'> {
  user?: PersonRecord
}

export interface ActivityFeedRecord {
  /** The id of the offer, such as a group buy. Offers of different types can have the same id. */
  id: number
  /** Not a title, but the type of an offer: "groupbuys", "red_packets", "condo_tours" or "house_activities". */
  activity_type_title: string
  title?: string
  house_id?: number
  house?: Link
  /** The new-home projects that a viewing tour visits. */
  houses?: Link[]
  /** The value of a voucher, in yuan. */
  amount?: Numeric
  date_end?: string
  enroll_count?: number
}

export interface PanoRecord extends OfProject {
  id: Numeric
  title?: string
  thumb?: string
  url?: string
}

/**
 * The content of an update about a new-home project. Each type of update has other fields: an update about prices, for
 * example, has a `price`.
 */
interface DynamicObjectRecord extends Rooms {
  /** A note about the new prices, such as "在售楼栋价格更新" (new prices for the buildings on sale). */
  bdsm?: string
  price?: { house_type_title?: string; value?: Numeric; unit_title?: string }[]
  discount?: string
  /** The price of a home for the participants of a group buy. */
  tgj?: Numeric
  /** The market price of a home in a group buy. The app crosses it out, next to the group price `tgj`. */
  scj?: Numeric
  date_end?: string
  money?: Numeric
  enroll_count?: number
  title?: string
  thumb?: string
  url?: string
  category?: string
  category_title?: string
  tujis?: Picture[]
  description?: string
  video_url?: string
  mj?: Numeric
  dj?: Numeric
  content?: string
}

/** An update about a new-home project, such as new photos or a new price. */
export interface DynamicRecord extends OfProject {
  id: number
  /** The type of the update, such as "photos" or "house_prices". */
  object_type: string
  object_id?: Numeric
  object?: DynamicObjectRecord
  thumb?: string
  /** Whether the logged-in user follows the new-home project. */
  is_bookmark?: Flag
}
