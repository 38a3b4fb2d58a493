import { shallowReactive } from 'vue'
import type { ConnectionType } from '../network'
import type { PushPayload } from '../push'
import type { DeviceIdentity } from '../system'

export interface Device extends DeviceIdentity {
  network: ConnectionType
  /** Whether the app is an installed one. Otherwise it runs in a browser, and shows external pages in a frame. */
  isInstalled: boolean
}

/** The changes that a test or a developer has made to the simulated phone. Kept until the browser tab is closed. */
interface Overrides {
  device: Partial<Device>
  /** The results of the phone's operations, by keys such as "payment.request". */
  answers: Record<string, { result?: unknown }>
}

const KEY = 'phone'

export const overrides = /* @__PURE__ */ shallowReactive<Overrides>({ device: {}, answers: {} })

export const listeners = {
  pushTap: [] as ((payload: PushPayload) => void)[],
  backKey: [] as (() => void)[],
}

export function restoreOverrides() {
  Object.assign(overrides, JSON.parse(sessionStorage.getItem(KEY) ?? '{}'))
}

export function override(change: Partial<Overrides>) {
  Object.assign(overrides, change)
  sessionStorage.setItem(KEY, JSON.stringify(overrides))
}
