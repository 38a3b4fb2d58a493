import type { PushPayload } from '../push'
import type { Operation } from '../service'
import { scenes, type Outcome, type Scene } from './scenes'
import { simulated } from './simulated'
import { listeners, override, overrides, restoreOverrides, type Device } from './state'

interface PhoneCall {
  service: string
  name: string
  /** The arguments as plain data. A function becomes null, and a file becomes {name, size, type}. */
  args: unknown[]
}

/**
 * Controls the simulated phone of the demo. Changes made with `answer` and `set` survive a reload of the browser tab.
 */
export interface Phone {
  /** The operations that the app has called since it was started, except those of the storage. */
  calls: PhoneCall[]

  /**
   * Sets the result of an asynchronous operation. Pass `{ fail: text }` to make the operation fail with this message.
   *
   * - `payment.request`, `oauth.wechatLogin`, `oauth.appleLogin`, `share.send`, `share.launchMiniProgram`,
   *   `dialler.call`, `shell.exit`, `webView.open`: "success", "cancel" or "failure", as if the user had selected it
   * - `payment.providers`, `oauth.providers`, `share.providers`: a list of names
   * - `oauth.wechatUserInfo`: {openId, unionId, nickName, avatarUrl}
   * - `push.clientId`, `shell.versionCode`: a text
   * - `microphone.permission`: "granted", "denied" or "prompt"
   * - `location.current`: {longitude, latitude}
   * - `location.permission`: "granted", "approximate", "denied" or "prompt"
   * - `upload.send`: {statusCode, data}
   */
  answer(service: string, name: string, result?: unknown): void

  /**
   * Changes properties of the simulated phone, such as its network. If `system` contains "iOS", the phone becomes an
   * iPhone.
   */
  set(device: Partial<Device>): void

  tapPush(payload: PushPayload): void
  pressBack(): void
}

declare global {
  interface Window {
    /** Controls the simulated phone. Only exists in the demo. */
    phone: Phone
    /** A test can define this function in its init script, to change the phone before the app starts. */
    onPhone?(phone: Phone): void
  }
}

export function plugInPhone() {
  restoreOverrides()
  window.phone = {
    calls: [],
    answer: (service, name, result) =>
      override({ answers: { ...overrides.answers, [`${service}.${name}`]: { result } } }),
    set: (device) => override({ device: { ...overrides.device, ...device } }),
    tapPush: (payload) => listeners.pushTap.forEach((listener) => listener(payload)),
    pressBack: () => listeners.backKey.forEach((listener) => listener()),
  }
  window.onPhone?.(window.phone)
}

const asPlainData = (args: unknown[]): unknown[] =>
  JSON.parse(
    JSON.stringify(args, (_, value) =>
      value instanceof File ? { name: value.name, size: value.size, type: value.type } : value,
    ),
  )

const isOutcome = (result: unknown): result is Outcome =>
  result === 'success' || result === 'cancel' || result === 'failure'

async function settle(answer: unknown, scene?: Scene) {
  if (scene && isOutcome(answer)) {
    if (answer !== 'success') return scene[answer] && Promise.reject(new Error(scene[answer]))
    await scene.succeed?.()
    return scene.result
  }
  return typeof answer === 'object' && answer && 'fail' in answer
    ? Promise.reject(new Error(String(answer.fail)))
    : answer
}

/** Wraps an operation of the phone, such as a payment, so that the demo logs and simulates the operation. */
export function intercept(service: string, name: string, real: Operation): Operation {
  const key = `${service}.${name}`
  return (...args) => {
    window.phone.calls.push({ service, name, args: asPlainData(args) })
    /** A sheet in which the user of the demo selects the outcome. Only for some operations, such as a payment. */
    const scene = scenes[key]?.(...args)
    const answer = overrides.answers[key]
    if (answer) return settle(answer.result, scene)
    if (scene) return import('./ask').then(async ({ ask }) => settle(await ask(scene), scene))
    // Operations that also work in a browser, such as those of the clipboard, are not simulated.
    return (simulated[key] ?? real)(...args)
  }
}
