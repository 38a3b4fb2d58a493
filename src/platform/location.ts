import { Capacitor } from '@capacitor/core'
import { wasAwaySince, whenAppVisible } from './away'
import { explainPermission } from './explain-permission'
import { service } from './service'

/** A position in the coordinate system WGS-84, which phones use. */
export interface Position {
  longitude: number
  latitude: number
}

const REFUSED = '获取位置失败，请查看是否打开定位权限'
const SWITCHED_OFF = '获取位置失败，请打开手机的定位服务'
const NO_SIGNAL = '获取位置失败，信号较弱，请打开WLAN或到窗边再试'

/** The reasons for the plugin's error codes. All others mean that the phone has found no position. */
const REASONS: Record<string, string> = {
  'OS-PLUG-GLOC-0003': REFUSED,
  'OS-PLUG-GLOC-0007': SWITCHED_OFF,
  'OS-PLUG-GLOC-0008': REFUSED,
  'OS-PLUG-GLOC-0009': SWITCHED_OFF,
  'OS-PLUG-GLOC-0017': SWITCHED_OFF,
}

/**
 * Resolves to the position that Android's web view finds within ten seconds. Before Android 12, the plugin only uses
 * satellites on phones without Google's services, so it finds nothing indoors. The web view also uses networks.
 */
async function positionFromWebView(): Promise<Position | undefined> {
  if (Capacitor.getPlatform() !== 'android') return undefined
  const permission = await phone.permission().catch(() => undefined)
  // Otherwise the web view would ask the user for the precise position.
  if (permission !== 'granted') return undefined
  return new Promise((resolve) =>
    navigator.geolocation.getCurrentPosition(
      ({ coords }) => resolve(coords),
      () => resolve(undefined),
      // Newer web views may refuse a search without high accuracy.
      { enableHighAccuracy: true, timeout: 10_000, maximumAge: 60_000 },
    ),
  )
}

const phone = service('location', {
  /**
   * Resolves to what the user allows. "approximate" is an option of Android for a position that can be kilometres off.
   * Rejects if the phone's location services are switched off.
   */
  async permission(): Promise<'granted' | 'approximate' | 'denied' | 'prompt'> {
    const { Geolocation } = await import('@capacitor/geolocation')
    const { location, coarseLocation } = await Geolocation.checkPermissions()
    if (location !== 'granted' && coarseLocation === 'granted') return 'approximate'
    // Android reports "prompt-with-rationale" after the first refusal, and "denied" after the second one.
    return location === 'prompt-with-rationale' ? 'denied' : location
  },

  /** Asks the user for the permission if needed. With `precise`, also if they only allow the approximate position. */
  async current(precise: boolean): Promise<Position> {
    const { Geolocation } = await import('@capacitor/geolocation')
    const wereOn = await areServicesOn()
    // Indoors, a phone can need half a minute. With its location services off, it may search in vain.
    const timeout = wereOn ? 30_000 : 3000
    try {
      const options = { enableHighAccuracy: precise, timeout, maximumAge: 60_000 }
      const { coords } = await Geolocation.getCurrentPosition(options)
      return { longitude: coords.longitude, latitude: coords.latitude }
    } catch (error) {
      const reason = REASONS[(error as { code: string }).code]
      // Some phones offer to switch the services on when an app asks for the position.
      const hasSwitchedOn = !wereOn && !reason && (await areServicesOn())
      if (hasSwitchedOn) return phone.current(precise)
      const position = reason ? undefined : await positionFromWebView()
      if (position) return position
      throw new Error(reason ?? (wereOn ? NO_SIGNAL : SWITCHED_OFF))
    }
  },
})

const areServicesOn = () =>
  phone.permission().then(
    () => true,
    () => false,
  )

export const geolocation = {
  /** Whether a position may be available: the location services are on, and the user has not refused the permission. */
  mayBeAvailable: (): Promise<boolean> =>
    phone.permission().then(
      (permission) => permission !== 'denied',
      () => false,
    ),

  /**
   * Resolves to the phone's current position. Asks the user for the permission if needed. Rejects with a message for the
   * user if the phone gives no position, or finds none in about half a minute.
   */
  async current(precise = true): Promise<Position> {
    await explainPermission('location')
    const startedAt = performance.now()
    try {
      return await phone.current(precise)
    } catch (reason) {
      // Phones stop the search while the user looks at another app, so repeat it after the user's return.
      if (!wasAwaySince(startedAt)) throw reason
      await whenAppVisible()
      if (!(await geolocation.mayBeAvailable())) throw reason
      return geolocation.current(precise)
    }
  },

  /** Like `current`, but resolves to undefined if there is no position, and does not ask again after a refusal. */
  async currentIfAllowed(): Promise<Position | undefined> {
    const permission = await phone.permission().catch(() => 'denied')
    // Android would ask for the precise position again if the user only allows the approximate one.
    const precise = permission !== 'approximate'
    return permission === 'denied' ? undefined : geolocation.current(precise).catch(() => undefined)
  },
}
