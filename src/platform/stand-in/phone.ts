import type { PushPayload } from '../push'
import type { Operation } from '../service'
import { quiet } from './quiet'
import { scenes, type Outcome, type Scene } from './scenes'
import { changeScript, listeners, restoreScript, script, type Device } from './state'

interface PhoneCall {
  service: string
  name: string
  /** The arguments as plain data: a listener is null, a file is {name, size, type}. */
  args: unknown[]
}

/** Controls the simulated phone in the demo. The effects of `answer` and `set` survive a reload of the tab. */
export interface Phone {
  /** All calls since the app's start, except storage, which is `localStorage`. */
  calls: PhoneCall[]

  /**
   * Sets the result of an asynchronous operation, so that no sheet opens. The result is one of
   * - "success", "cancel" or "failure", like that button of the sheet: `payment.request`,
   *   `oauth.wechatLogin`, `oauth.appleLogin`, `share.send`, `share.launchMiniProgram`, `dialler.call`, `shell.exit`,
   *   `webView.open`;
   * - `{ fail: text }`: rejects with that text;
   * - any other value: resolves to that value:
   *   - `payment.providers`, `oauth.providers`, `share.providers`: a list of names
   *   - `oauth.wechatUserInfo`: {openId, unionId, nickName, avatarUrl}; `oauth.appleLogin`: {user, identityToken}
   *   - `push.clientId`, `shell.versionCode`: a text
   *   - `microphone.permission`: "granted", "denied" or "prompt"
   *   - `location.current`: {longitude, latitude}; `upload.send`: {statusCode, data}
   */
  answer(service: string, name: string, result?: unknown): void

  /** Changes the device. A `system` that contains "iOS" makes it an iPhone. */
  set(device: Partial<Device>): void

  tapPush(payload: PushPayload): void
  pressBack(): void
}

declare global {
  interface Window {
    /** Only in the demo. */
    phone: Phone
    /** Called before the app starts. Set it before the app's script runs, for example in an init script of a test. */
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

/** Logs a call and handles it: with the set result, the sheet, a silent stand-in, or the real operation. */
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
