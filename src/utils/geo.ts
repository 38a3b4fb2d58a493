import gcoord from 'gcoord'

/** A point of the portal, "lng,lat" in BD-09, as the map draws it: in GCJ-02. */
export function locationTransfer(
  point?: string | null,
): { longitude: number; latitude: number } | { longitude: ''; latitude: '' } {
  const [lng = NaN, lat = NaN] = point ? point.split(',').map(Number) : []
  if (Number.isNaN(lng + lat)) return { longitude: '', latitude: '' }
  const [longitude, latitude] = gcoord.transform([lng, lat], gcoord.BD09, gcoord.GCJ02)
  return { longitude, latitude }
}
