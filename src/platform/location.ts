import { service } from './service'

/** A point in WGS-84. */
export interface Position {
  longitude: number
  latitude: number
}

export const geolocation = service('location', {
  /** Asks for the permission when it is first needed; rejects when it is refused or there is no fix. */
  async current(): Promise<Position> {
    const { Geolocation } = await import('@capacitor/geolocation')
    const { coords } = await Geolocation.getCurrentPosition({ enableHighAccuracy: true })
    return { longitude: coords.longitude, latitude: coords.latitude }
  },
})
