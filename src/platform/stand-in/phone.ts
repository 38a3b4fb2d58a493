import type { PushPayload } from '../push'
import type { Operation } from '../service'
import { quiet } from './quiet'
import { scenes, type Outcome, type Scene } from './scenes'
import { changeScript, listeners, restoreScript, script, type Device } from './state'

interface PhoneCall {
  service: string
  name: string
  /** As plain data: a listener is null, a file is {name, size, type}. */
  args: unknown[]
}

/** The demo's handle on the phone. What `answer` and `set` are told survives a reload of the tab. */
export interface Phone {
  /** Every call since the app started, in order. Storage is not listed: it is `localStorage`. */
  calls: PhoneCall[]

  /**
   * Answers an asynchronous operation from now on, so that no sheet opens. The result is one of
   * - "success", "cancel" or "failure", as if that button of the sheet were tapped: `payment.request`,
   *   `oauth.wechatLogin`, `oauth.appleLogin`, `share.send`, `share.launchMiniProgram`, `dialler.call`, `shell.exit`,
   *   `webView.open`;
   * - `{ fail: text }`, which rejects with that text;
   * - any other value, which the operation resolves with:
   *   - `payment.providers`, `oauth.providers`, `share.providers`: a list of names
   *   - `oauth.wechatUserInfo`: {openId, unionId, nickName, avatarUrl}; `oauth.appleLogin`: {user, identityToken}
   *   - `push.clientId`, `shell.versionCode`: a text
   *   - `microphone.permission`: "granted", "denied" or "prompt"
   *   - `location.current`: {longitude, latitude}; `upload.send`: {statusCode, data}
   */
  answer(service: string, name: string, result?: unknown): void

  /** Changes what the device says it is. A `system` that holds "iOS" makes it an iPhone. */
  set(device: Partial<Device>): void

  tapPush(payload: PushPayload): void
  pressBack(): void
}

declare global {
  interface Window {
    /** Only in the demo. */
    phone: Phone
    /** Set it before the app's script runs (in a test: an init script) to steer the phone ahead of start-up. */
    onPhone?(phone: Phone): void
  }
}

export function plugInPhone() {
  restoreScript()
  window.phone = {
    calls: [],
    answer: (service, name, result) =>
      changeScript({ answers: { ...script.answers, [`${service}.${name}`]: { result } } }),
    set: (device) => changeScript({ device: { ...script.device, ...device } }),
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

/** Lists each call, then lets the first of these take it: a set answer, the sheet, a quiet stand-in, the real thing. */
export function intercept(service: string, name: string, real: Operation): Operation {
  const key = `${service}.${name}`
  return (...args) => {
    window.phone.calls.push({ service, name, args: asPlainData(args) })
    const scene = scenes[key]?.(...args)
    const answer = script.answers[key]
    if (answer) return settle(answer.result, scene)
    if (scene) return import('./ask').then(async ({ ask }) => settle(await ask(scene), scene))
    return (quiet[key] ?? real)(...args)
  }
}
