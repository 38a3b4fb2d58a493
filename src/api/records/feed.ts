/** Records that only the feeds of the discover page show. */
import type { Flag, Numeric } from '../types'
import type { NewsRecord } from './content'
import type { HouseRecord } from './house'
import type { Link, Picture, Rooms } from './parts'
import type { PersonRecord } from './person'
import type { PushResourceRecord } from './site'

/** An article that the site's editors recommend in a feed. */
export interface PushedArticleRecord extends PushResourceRecord, Pick<NewsRecord, 'category' | 'author'> {
  user?: PersonRecord
}

export interface ActivityFeedRecord {
  /** The id of the activity. Activities of different types can have the same id. */
  id: number
  /** The type of the activity: "groupbuys", "red_packets", "house_activities" or "condo_tours". */
  activity_type_title: string
  title?: string
  house_id?: number
  house?: Link
  /** The projects that a viewing tour visits. Only viewing tours have this field. */
  houses?: Link[]
  /** The value of a red packet (a voucher) in yuan. Only red packets have this field. */
  amount?: Numeric
  date_end?: string
  enroll_count?: number
}

interface OfProject {
  house_id?: number
  house?: HouseRecord
}

export interface PanoRecord extends OfProject {
  id: Numeric
  title?: string
  thumb?: string
  url?: string
}

/** The content of a project's update. The type of the update decides which of these fields are present. */
interface DynamicObjectRecord extends Rooms {
  /** The project's note on its prices. */
  bdsm?: string
  price?: { house_type_title?: string; value?: Numeric; unit_title?: string }[]
  discount?: string
  /** The price for the participants of a group buy. */
  tgj?: Numeric
  /** The market price, which is shown next to the price of the group buy. */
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

/** An update of a new-home project, such as new photos or a new price. The server calls it a moment of type 2. */
export interface DynamicRecord extends OfProject {
  id: number
  /**
   * The type of the update: "house_prices", "groupbuys", "panos", "house_news", "videos", "photos", "red_packets" or
   * "house_types".
   */
  object_type: string
  object_id?: Numeric
  object?: DynamicObjectRecord
  thumb?: string
  /** Whether the user follows the project. */
  is_bookmark?: Flag
}
