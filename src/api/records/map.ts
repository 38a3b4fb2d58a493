import type { Numeric, ResponseRecord } from '../types'
import type { CommunityRecord } from './community'
import type { HouseRecord } from './house'
import type { SchoolRecord } from './school'

/** A district, with the number of records that it holds. */
export interface MapRegionRecord {
  id: number
  title: string
  map?: string
  count: Numeric
}

export type MapCommunityRecord = Pick<CommunityRecord, 'id' | 'title' | 'map' | 'sales_on_count' | 'rents_on_count'>

/** What lies in a rectangle: regions with is_load_region 1, else records. Listings are drawn by their communities. */
export interface MapResultRecord extends ResponseRecord<(MapRegionRecord | HouseRecord | SchoolRecord)[] | undefined> {
  communities?: MapCommunityRecord[]
}

/** A place that the map provider found near a point. */
export interface AroundPlaceRecord {
  name: string
  address?: string
  /** In BD-09. */
  location?: { lng: number; lat: number }
  /** Metres from the searched point. */
  detail_info?: { distance?: number }
}
