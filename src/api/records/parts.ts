/** Types that several other files in this folder use. */
import type { Flag, Numeric } from '../types'

/** Several numbers, each with a key that says what it counts, such as `{ today: 3, week: 12 }`. */
export type Counts<Key extends string = string> = Partial<Record<Key, Numeric>>

/** A short text about a record, such as "空调" (air conditioning). The app can show it as a coloured tag. */
export interface Label {
  title: string
  key?: string
  color?: string
}

/** A category and the number of records in it (`value`), such as 12 photos of "样板间" (show homes). */
export interface Tally {
  key: string
  title: string
  value: Numeric
}

export interface Picture {
  thumb: string
  desc?: string
}

/** The id and the title of another record, for a link to it. */
export interface Link {
  id: number
  title: string
}

/** A record with a page of its own, such as a listing, a school or an article. */
export interface Described extends Link {
  thumb?: string
  /** The description of the record or the text of the article, as HTML. */
  content?: string
  clicks?: number
}

/** A place near a project or a community, such as a school. The site's editors have entered it. */
export interface AroundRecord extends Link {
  category: string
  category_title: string
}

/** The final position of a candidate in a voting contest. `project_id` is the id of the contest. */
export interface Award {
  project_id: number
  project_title: string
  ranking: number
}

/** A record that can be a candidate in a voting contest, such as a new-home project. */
export interface Contestant {
  awards?: Award[]
  /** The current voting contests in which this record is a candidate. */
  voting_projects?: Link[]
}

export interface Likeable {
  likes?: number
  /** Whether the logged-in user has liked the record. */
  auth_is_like?: Flag
}

/** The title and the text that the app uses when the user shares a link to the record. */
export interface ShareTexts {
  seo_title?: string
  seo_description?: string
}

export interface Located {
  /** The key of the city district. */
  region?: string
  region_title?: string
  /** The key of a metro line nearby. */
  cate_line?: string
  cate_line_title?: string
  /** The key of a metro station nearby. */
  cate_metro?: string
  cate_metro_title?: string
  address?: string
  /** The position on the map as "longitude,latitude", in the coordinate system BD-09. Empty if it is unknown. */
  map?: string
}

/** The buildings and the land of a residential community or a new-home project. */
export interface Estate {
  buildnum?: Numeric
  /** The number of households. For a new-home project, this is the planned number. */
  xqhs?: Numeric
  /** The area of the land, in ㎡. */
  zdmj?: Numeric
  /** The total floor area of the buildings, in ㎡. */
  jzmj?: Numeric
  /** The plot ratio: the total floor area of the buildings, divided by the area of the land. */
  rjl?: Numeric
  /** The green ratio: the share of the land that is covered by plants, as text, such as "35%". */
  lhl?: string
  /** The management fee with its unit, such as "3.5元/㎡/月" (yuan per ㎡ and month). */
  wyf?: string
  /** The name of the company that manages the buildings. */
  wygs?: string
  layerheight?: Numeric
  liftnum?: Numeric
  parking_spot?: string
}

/**
 * The types of rooms: `shi` is a bedroom, `ting` a living room, `wei` a bathroom, `chu` a kitchen, `yangtai` a balcony.
 */
export type RoomKind = 'shi' | 'ting' | 'wei' | 'chu' | 'yangtai'

/**
 * The number of rooms of each type in a home. With three bedrooms, for example, `shi` is "3" and `shi_title` is "3室".
 */
export interface Rooms extends Partial<Record<RoomKind | `${RoomKind}_title`, string>> {}
