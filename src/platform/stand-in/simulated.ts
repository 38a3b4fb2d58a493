/*
 * Supplies default results for phone operations, which `intercept` uses only if neither an answer
 * in `overrides` nor a scene handles the call. Device data and network type are read from
 * `overrides`, so a later `set` reaches the app through `follow`. Listeners for pushes and the
 * back key are collected in `listeners`, which `tapPush` and `pressBack` run through.
 */
import { watch } from 'vue'
import type { Position } from '../location'
import type { ConnectionType } from '../network'
import type { WechatUser } from '../oauth'
import type { PushPayload } from '../push'
import type { Operation } from '../service'
import type { DeviceIdentity } from '../system'
import { listeners, overrides } from './state'

/** By default, the simulated phone is an Android phone, or an iPhone if the demo runs on an iPhone. */
function identity(): DeviceIdentity {
  // The watcher tracks this read. `overrides` is only shallowly reactive, so `device` must be
  // replaced, not mutated.
  const { system, platform, model, brand } = overrides.device
  // `system` outranks `platform`: setting only "iOS 16.0" yields platform "ios", model "iPhone"
  // and brand "Apple".
  const isIOS = system
    ? system.includes('iOS')
    : platform
      ? platform === 'ios'
      : /iPhone|iPad/.test(navigator.userAgent)
  return {
    platform: platform ?? (isIOS ? 'ios' : 'android'),
    system: system ?? (isIOS ? 'iOS 17.0' : 'Android 14'),
    model: model ?? (isIOS ? 'iPhone' : 'Demo Phone'),
    brand: brand ?? (isIOS ? 'Apple' : 'Tenvara'),
  }
}

/**
 * `immediate` reports the first value before `follow` returns, so `system.ready` resolves with
 * `info` filled. `sync` makes later changes arrive before `set` returns.
 */
const follow = <T>(source: () => T, listener: (value: T) => void) =>
  void watch(source, (value) => listener(value), { immediate: true, flush: 'sync' })

/** The operations of a phone that the demo simulates without asking the user for the result. */
export const simulated: Record<string, Operation> = {
  'system.identify': async (report: (identity: DeviceIdentity) => void) => follow(identity, report),
  'network.watch': (listener: (type: ConnectionType) => void) =>
    follow(() => overrides.device.network ?? 'wifi', listener),
  'shell.isInstalled': () => !!overrides.device.isInstalled,
  'shell.onBackKey': (listener: () => void) => void listeners.backKey.push(listener),
  'push.onTap': (listener: (payload: PushPayload) => void) => void listeners.pushTap.push(listener),
  'push.clientId': async () => 'demo-push-client',
  'payment.providers': async () => (identity().platform === 'ios' ? [] : ['wxpay', 'alipay']),
  'share.providers': async () => ['weixin', 'qq', 'sinaweibo'],
  'oauth.providers': async () => (identity().platform === 'ios' ? ['weixin', 'apple'] : ['weixin']),
  'oauth.wechatUserInfo': async (): Promise<WechatUser> => ({
    openId: 'demo-wechat-openid',
    unionId: 'demo-wechat-unionid',
    nickName: '微信用户',
    avatarUrl: '',
  }),
  'location.permission': async () => 'granted',
  'location.current': async (): Promise<Position> => ({ longitude: 119.639, latitude: 29.087 }),
}
