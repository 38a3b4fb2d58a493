import gcoord, { type CRSTypes } from 'gcoord'
import type { Position } from '@/platform/location'

/** A point on the map. The map uses the coordinate system GCJ-02. */
export interface MapPoint {
  longitude: number
  latitude: number
}

/** Parses a point like "119.64,29.08", without converting it to the map's coordinate system. */
export function readPoint(text?: string): MapPoint | undefined {
  const [longitude = NaN, latitude = NaN] = text ? text.split(',').map(Number) : []
  // Reject coordinates that are out of range, because they would make the map hang.
  return Math.abs(longitude) <= 180 && Math.abs(latitude) <= 90 ? { longitude, latitude } : undefined
}

function convert(point: Position, from: CRSTypes): MapPoint {
  const [longitude, latitude] = gcoord.transform([point.longitude, point.latitude], from, gcoord.GCJ02)
  return { longitude, latitude }
}

/**
 * Converts a point from the server to the map's coordinate system, GCJ-02. The server sends longitude and latitude in
 * the system BD-09: "119.64,29.08".
 */
export function locationTransfer(text?: string): MapPoint | undefined {
  const point = readPoint(text)
  return point && convert(point, gcoord.BD09)
}

/** Converts the phone's position to the map's coordinate system. Phones use WGS-84, the map uses GCJ-02. */
export const devicePoint = (position: Position) => convert(position, gcoord.WGS84)
