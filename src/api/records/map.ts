import type { Numeric, ResponseRecord } from '../types'
import type { CommunityRecord } from './community'
import type { HouseRecord } from './house'
import type { SchoolRecord } from './school'

/** A district on the map, with the number of records in it. */
export interface MapRegionRecord {
  id: number
  title: string
  map?: string
  count: Numeric
}

export type MapCommunityRecord = Pick<CommunityRecord, 'id' | 'title' | 'map' | 'sales_on_count' | 'rents_on_count'>

/**
 * The records in the visible part of the map. If the request has `is_load_region` 1, they are districts instead. Resale
 * and rental listings are not returned themselves, but as the communities that contain them.
 */
export interface MapResultRecord extends ResponseRecord<(MapRegionRecord | HouseRecord | SchoolRecord)[] | undefined> {
  communities?: MapCommunityRecord[]
}

/** A place near a point on the map, such as a school. The map provider has found it. */
export interface AroundPlaceRecord {
  name: string
  address?: string
  /** The position, in the coordinate system BD-09. */
  location?: { lng: number; lat: number }
  /** The distance from the point that was searched, in metres. */
  detail_info?: { distance?: number }
}
