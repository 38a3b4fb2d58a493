import { service } from './service'

/** A point in WGS-84. */
export interface Position {
  longitude: number
  latitude: number
}

export const geolocation = service('location', {
  /**
   * Resolves to the current position. Asks for the permission if needed; rejects if it is denied or there is no signal.
   */
  async current(): Promise<Position> {
    const { Geolocation } = await import('@capacitor/geolocation')
    const { coords } = await Geolocation.getCurrentPosition({ enableHighAccuracy: true })
    return { longitude: coords.longitude, latitude: coords.latitude }
  },
})
