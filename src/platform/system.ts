import { Capacitor } from '@capacitor/core'
import { reactive } from 'vue'
import { whenAgreed } from './consent'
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
  /** Reports the platform at once, and the other data when the app may read it. */
  async identify(report: (identity: Partial<DeviceIdentity>) => void) {
    if (!Capacitor.isNativePlatform()) return
    const isIOS = Capacitor.getPlatform() === 'ios'
    report({ platform: isIOS ? 'ios' : 'android' })
    async function readDevice() {
      const { Device } = await import('@capacitor/device')
      const { osVersion, model, manufacturer } = await Device.getInfo()
      report({ system: `${isIOS ? 'iOS' : 'Android'} ${osVersion}`, model, brand: manufacturer })
    }
    // An iPhone's layout depends on its model, so the app cannot wait for the user's consent there.
    if (isIOS) await readDevice()
    else whenAgreed().then(readDevice).catch(console.warn)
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

  isIOS: () => info.platform === 'ios',
}
