import type { MapPoint } from '@/utils/geo'

export interface MapMarker extends MapPoint {
  id: string | number
  /** The text of its callout; it may have several lines. */
  callout: string
  /**
   * "region": a round red bubble on the point, or where there is no room its first line alone. "offer": a pin under a
   * red callout, or where there is no room the pin alone, until it is tapped. "home": a pin under a white callout.
   * "spot": a pin, or its `number` in a circle, whose white callout shows once it is tapped.
   */
  look: 'region' | 'offer' | 'home' | 'spot'
  number?: number
}

/** What the map shows at present. */
export interface MapRegion {
  scale: number
  northeast: MapPoint
  southwest: MapPoint
}
