import type { MapPoint } from '@/utils/geo'

export interface MapMarker extends MapPoint {
  id: string | number
  /** The text of its callout; it may have several lines. */
  callout: string
  /**
   * - "region": a round red bubble, or only its first line if there is no space.
   * - "offer": a pin with a red callout. If there is no space, the callout is only shown after a tap.
   * - "home": a pin with a white callout.
   * - "spot": a pin, or `number` in a circle, with a white callout after a tap.
   */
  look: 'region' | 'offer' | 'home' | 'spot'
  number?: number
}

/** The visible part of the map. */
export interface MapRegion {
  scale: number
  northeast: MapPoint
  southwest: MapPoint
}
