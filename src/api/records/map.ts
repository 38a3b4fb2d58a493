import type { Numeric, ResponseRecord } from '../types'
import type { CommunityRecord } from './community'
import type { HouseRecord } from './house'
import type { SchoolRecord } from './school'

/** A district on the map, with the number of projects or listings in it. */
export interface MapRegionRecord {
  id: number
  title: string
  map?: string
  count: Numeric
}

export type MapCommunityRecord = Pick<CommunityRecord, 'id' | 'title' | 'map' | 'sales_on_count' | 'rents_on_count'>

/** The result of a search on the map. With the parameter `is_load_region=1`, `data` contains districts. */
export interface MapResultRecord extends ResponseRecord<(MapRegionRecord | HouseRecord | SchoolRecord)[] | undefined> {
  /** Only after a search for listings: the communities that have such listings. */
  communities?: MapCommunityRecord[]
}

/** A place near a point on the map, such as a school. The data comes from the provider of the map. */
export interface AroundPlaceRecord {
  name: string
  address?: string
  /** The position of the place, in the coordinate system BD-09, which is common in China. */
  location?: { lng: number; lat: number }
  /** The distance in metres from the point around which the app has searched for places. */
  detail_info?: { distance?: number }
}
