/** Types that several server records have in common. */
import type { Flag, Numeric } from '../types'

/** Several numbers, each under a key that says what was counted, such as `{ today: 3, week: 12 }`. */
export type Counts<Key extends string = string> = Partial<Record<Key, Numeric>>

/**
 * The name and the colour of a selected option. A field such as `shop_type` has the keys of the options,
 * `shop_type_title` has their labels.
 */
export interface Label {
  title: string
  key?: string
  color?: string
}

/** The number of records of one type, such as the photos of a category in an album. */
export interface Tally {
  key: string
  title: string
  value: Numeric
}

export interface Picture {
  thumb: string
  desc?: string
}

/** The id and the title of another record. They are enough to link to its page. */
export interface Link {
  id: number
  title: string
}

/** A place near a project or a community, such as a school. The site's editors have entered it. */
export interface AroundRecord extends Link {
  category: string
  category_title: string
}

/** The final ranking of a candidate in a vote. `project_id` is the id of the vote. */
export interface Award {
  project_id: number
  project_title: string
  ranking: number
}

/** A record that can be a candidate in votes: a project, a community or a shop. */
export interface Contestant {
  awards?: Award[]
  /** The running votes in which this record is a candidate. */
  voting_projects?: Link[]
}

export interface Likeable {
  likes?: number
  /** Whether the logged-in user has liked the record. */
  auth_is_like?: Flag
}

/** The title and the text for sharing a page. The page creates its own if they are empty. */
export interface ShareTexts {
  seo_title?: string
  seo_description?: string
}

export interface Located {
  /** The key of the district, from the site's area tree. */
  region?: string
  region_title?: string
  /** The key of the metro line. */
  cate_line?: string
  cate_line_title?: string
  /** The key of the metro station. */
  cate_metro?: string
  cate_metro_title?: string
  address?: string
  /** The position as "longitude,latitude", in the coordinate system BD-09. Empty if the position is unknown. */
  map?: string
}

/** The types of rooms: bedroom, living room, bathroom, kitchen and balcony. */
export type RoomKind = 'shi' | 'ting' | 'wei' | 'chu' | 'yangtai'

/** The number of rooms of each type. A home with three bedrooms, for example, has `shi` "3" and `shi_title` "3室". */
export interface Rooms extends Partial<Record<RoomKind | `${RoomKind}_title`, string>> {}
