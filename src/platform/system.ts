import { Capacitor } from '@capacitor/core'
import { reactive } from 'vue'
import { service } from './service'

export interface DeviceIdentity {
  platform: 'android' | 'ios' | 'other'
  /** The name and the version of the operating system, such as "iOS 17.2" or "Android 14". */
  system: string
  model: string
  brand: string
}

interface SystemInfo extends DeviceIdentity {
  pixelRatio: number
  /** The width of the app. On a tablet or desktop, the app is a column that is as wide as a phone. */
  windowWidth: number
  windowHeight: number
  /** The same as `windowWidth`, not the width of the device's screen. */
  screenWidth: number
}

function measure() {
  const width = document.getElementById('app')?.clientWidth || innerWidth
  return { pixelRatio: devicePixelRatio, windowWidth: width, windowHeight: innerHeight, screenWidth: width }
}

const device = service('system', {
  async identify(report: (identity: DeviceIdentity) => void) {
    if (!Capacitor.isNativePlatform()) return
    const { Device } = await import('@capacitor/device')
    const { platform, osVersion, model, manufacturer } = await Device.getInfo()
    const isIOS = platform === 'ios'
    report({
      platform: isIOS ? 'ios' : 'android',
      system: `${isIOS ? 'iOS' : 'Android'} ${osVersion}`,
      model,
      brand: manufacturer,
    })
  },
})

const info = reactive<SystemInfo>({ platform: 'other', system: '', model: '', brand: '', ...measure() })

export const system = {
  info,

  /** Fills `info` with data about the phone and keeps the data up to date. Await this at startup. */
  async ready(): Promise<void> {
    const remeasure = () => Object.assign(info, measure())
    remeasure()
    addEventListener('resize', remeasure)
    await device.identify((identity) => Object.assign(info, identity)).catch(console.warn)
  },

  isIOS: () => info.system.includes('iOS'),
}
