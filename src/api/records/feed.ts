/** The rows of the discover page's feeds that no other page shows. */
import type { Flag, Numeric } from '../types'
import type { NewsRecord } from './content'
import type { HouseRecord } from './house'
import type { Link, Picture, Rooms } from './parts'
import type { PersonRecord } from './person'
import type { PushResourceRecord } from './site'

/** An article that the editors recommend. */
export interface PushedArticleRecord extends PushResourceRecord, Pick<NewsRecord, 'category' | 'author'> {
  user?: PersonRecord
}

export interface ActivityFeedRecord {
  /** Among the activities of its kind. */
  id: number
  /** "groupbuys", "red_packets", "house_activities" or "condo_tours". */
  activity_type_title: string
  title?: string
  house_id?: number
  house?: Link
  /** The projects of a viewing tour. */
  houses?: Link[]
  /** Of a red packet, in yuan. */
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

/** What a project's dynamic tells of. Each kind has a few of these fields. */
interface DynamicObjectRecord extends Rooms {
  /** A note on the prices. */
  bdsm?: string
  price?: { house_type_title?: string; value?: Numeric; unit_title?: string }[]
  discount?: string
  /** The group price and the market's. */
  tgj?: Numeric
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

/** A moment of type 2: something new at a project. */
export interface DynamicRecord extends OfProject {
  id: number
  /** "house_prices", "groupbuys", "panos", "house_news", "videos", "photos", "red_packets" or "house_types". */
  object_type: string
  object_id?: Numeric
  object?: DynamicObjectRecord
  thumb?: string
  /** The user follows the project. */
  is_bookmark?: Flag
}
