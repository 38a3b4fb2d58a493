import { explainPermission } from './explain-permission'
import { service } from './service'

/** A position in the coordinate system WGS-84, which phones use. */
export interface Position {
  longitude: number
  latitude: number
}

const phone = service('location', {
  /** Resolves to whether the user has refused the permission. Rejects if the phone's location is switched off. */
  async isRefused(): Promise<boolean> {
    const { Geolocation } = await import('@capacitor/geolocation')
    const { location } = await Geolocation.checkPermissions()
    // Android reports "prompt-with-rationale" after the first refusal, and "denied" after the second one.
    return location === 'denied' || location === 'prompt-with-rationale'
  },

  async current(): Promise<Position> {
    const { Geolocation } = await import('@capacitor/geolocation')
    const { coords } = await Geolocation.getCurrentPosition({ enableHighAccuracy: true })
    return { longitude: coords.longitude, latitude: coords.latitude }
  },
})

export const geolocation = {
  /**
   * Resolves to the phone's current position. Asks the user for the permission if needed. Rejects if the permission is
   * denied or there is no signal.
   */
  async current(): Promise<Position> {
    await explainPermission('location')
    return phone.current()
  },

  /** Like `current`, but resolves to undefined if there is no position, and does not ask again after a refusal. */
  async currentIfAllowed(): Promise<Position | undefined> {
    const isRefused = await phone.isRefused().catch(() => true)
    return isRefused ? undefined : geolocation.current().catch(() => undefined)
  },
}
