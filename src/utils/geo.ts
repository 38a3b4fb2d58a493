import gcoord, { type CRSTypes } from 'gcoord'
import type { Position } from '@/platform/location'

/** A point as the map draws it: in GCJ-02. */
export interface MapPoint {
  longitude: number
  latitude: number
}

/**
 * The two numbers of a text "lng,lat" as they stand; nothing for any other text. Nor for a place that is not on Earth:
 * the map would look for it for ever.
 */
export function readPoint(text?: string): MapPoint | undefined {
  const [longitude = NaN, latitude = NaN] = text ? text.split(',').map(Number) : []
  return Math.abs(longitude) <= 180 && Math.abs(latitude) <= 90 ? { longitude, latitude } : undefined
}

function convert(point: Position, from: CRSTypes): MapPoint {
  const [longitude, latitude] = gcoord.transform([point.longitude, point.latitude], from, gcoord.GCJ02)
  return { longitude, latitude }
}

/** Where the map draws a point of the portal, "lng,lat" in BD-09. */
export function locationTransfer(text?: string): MapPoint | undefined {
  const point = readPoint(text)
  return point && convert(point, gcoord.BD09)
}

/** Where the map draws the phone's own position. */
export const devicePoint = (position: Position) => convert(position, gcoord.WGS84)
