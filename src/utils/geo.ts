import gcoord, { type CRSTypes } from 'gcoord'
import type { Position } from '@/platform/location'

/** A point in the map's coordinate system, GCJ-02. */
export interface MapPoint {
  longitude: number
  latitude: number
}

/**
 * Parses "lng,lat" without conversion. Returns undefined for any other text, and for coordinates that are out of range,
 * because the map would hang.
 */
export function readPoint(text?: string): MapPoint | undefined {
  const [longitude = NaN, latitude = NaN] = text ? text.split(',').map(Number) : []
  return Math.abs(longitude) <= 180 && Math.abs(latitude) <= 90 ? { longitude, latitude } : undefined
}

function convert(point: Position, from: CRSTypes): MapPoint {
  const [longitude, latitude] = gcoord.transform([point.longitude, point.latitude], from, gcoord.GCJ02)
  return { longitude, latitude }
}

/** Converts a point of the portal, "lng,lat" in BD-09, for the map. */
export function locationTransfer(text?: string): MapPoint | undefined {
  const point = readPoint(text)
  return point && convert(point, gcoord.BD09)
}

/** Converts the phone's position for the map. */
export const devicePoint = (position: Position) => convert(position, gcoord.WGS84)
