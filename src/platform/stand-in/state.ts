import { shallowReactive } from 'vue'
import type { ConnectionType } from '../network'
import type { PushPayload } from '../push'
import type { DeviceIdentity } from '../system'

export interface Device extends DeviceIdentity {
  network: ConnectionType
  /**
   * Whether the service `webView` is available on the simulated phone. This service opens external pages in the phone's
   * own browser. Without it, they open in a frame inside the app.
   */
  hasWebView: boolean
}

/**
 * The changes that a test or a developer has made to the simulated phone. They are kept until the browser tab is
 * closed.
 */
interface Script {
  device: Partial<Device>
  /**
   * The results that a test has set for operations of the simulated phone. For example, the result of a payment has the
   * key "payment.request".
   */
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
