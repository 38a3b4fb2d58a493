/** What the server's records are put together from. */
import type { Flag, Numeric } from '../types'

/** Figures, each under the key of what it counts. */
export type Counts<Key extends string = string> = Partial<Record<Key, Numeric>>

/** An option of a site category as a record shows it, in the `_title` twin of a field that holds keys. */
export interface Label {
  title: string
  key?: string
  color?: string
}

/** A kind of rows, and how many there are of it. */
export interface Tally {
  key: string
  title: string
  value: Numeric
}

export interface Picture {
  thumb: string
  desc?: string
}

/** Another record, named just enough to link to it. */
export interface Link {
  id: number
  title: string
}

/** A place that the editors have listed near a project or a community. */
export interface AroundRecord extends Link {
  category: string
  category_title: string
}

/** A place won in a vote. */
export interface Award {
  project_id: number
  project_title: string
  ranking: number
}

/** Projects, communities and shops can all stand in votes. */
export interface Contestant {
  awards?: Award[]
  /** The votes still running. */
  voting_projects?: Link[]
}

export interface Likeable {
  likes?: number
  /** The logged-in user has liked it. */
  auth_is_like?: Flag
}

/** Share texts; where they are empty the page makes its own. */
export interface ShareTexts {
  seo_title?: string
  seo_description?: string
}

export interface Located {
  /** A key of the area tree. */
  region?: string
  region_title?: string
  /** Metro line. */
  cate_line?: string
  cate_line_title?: string
  /** Metro station. */
  cate_metro?: string
  cate_metro_title?: string
  address?: string
  /** "longitude,latitude" in BD-09; empty when not placed. */
  map?: string
}

export type RoomKind = 'shi' | 'ting' | 'wei' | 'chu' | 'yangtai'

/** How many rooms of each kind, as option keys and as texts with their unit words: "3室", "2厅". */
export interface Rooms extends Partial<Record<RoomKind | `${RoomKind}_title`, string>> {}
