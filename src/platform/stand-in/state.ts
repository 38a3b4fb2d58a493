import { shallowReactive } from 'vue'
import type { ConnectionType } from '../network'
import type { PushPayload } from '../push'
import type { DeviceIdentity } from '../system'

export interface Device extends DeviceIdentity {
  network: ConnectionType
  /** External pages open in a web view, as on a phone, not in a frame. */
  hasWebView: boolean
}

/** The results and the device that a test or a person has set. Kept as long as the tab. */
interface Script {
  device: Partial<Device>
  /** By "service.name". */
  answers: Record<string, { result?: unknown }>
}

const KEY = 'phone'

export const script = /* @__PURE__ */ shallowReactive<Script>({ device: {}, answers: {} })

export const listeners = {
  pushTap: [] as ((payload: PushPayload) => void)[],
  backKey: [] as (() => void)[],
}

export function restoreScript() {
  Object.assign(script, JSON.parse(sessionStorage.getItem(KEY) ?? '{}'))
}

export function changeScript(change: Partial<Script>) {
  Object.assign(script, change)
  sessionStorage.setItem(KEY, JSON.stringify(script))
}
