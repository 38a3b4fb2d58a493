import { service } from './service'

/** A position in the coordinate system WGS-84, which phones use. */
export interface Position {
  longitude: number
  latitude: number
}

export const geolocation = service('location', {
  /**
   * Resolves to the phone's current position. Asks the user for the permission if needed. Rejects if the permission is
   * denied or there is no signal.
   */
  async current(): Promise<Position> {
    const { Geolocation } = await import('@capacitor/geolocation')
    const { coords } = await Geolocation.getCurrentPosition({ enableHighAccuracy: true })
    return { longitude: coords.longitude, latitude: coords.latitude }
  },
})
