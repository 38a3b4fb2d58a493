import { watch } from 'vue'
import type { Position } from '../location'
import type { ConnectionType } from '../network'
import type { WechatUser } from '../oauth'
import type { PushPayload } from '../push'
import type { Operation } from '../service'
import type { DeviceIdentity } from '../system'
import { listeners, script } from './state'

/**
 * Returns the platform and the model of the simulated phone. By default this is an Android phone, or an iPhone if the
 * demo runs in an iPhone's browser. Tests can set another one.
 */
function identity(): DeviceIdentity {
  const { system, platform, model, brand } = script.device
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

const follow = <T>(source: () => T, listener: (value: T) => void) =>
  void watch(source, (value) => listener(value), { immediate: true, flush: 'sync' })

/**
 * The operations of the phone, such as "location.current", for which the demo itself provides a result. For some other
 * operations, such as a payment, the demo shows a sheet in which the user selects the result.
 */
export const quiet: Record<string, Operation> = {
  'system.identify': async (report: (identity: DeviceIdentity) => void) => follow(identity, report),
  'network.watch': (listener: (type: ConnectionType) => void) =>
    follow(() => script.device.network ?? 'wifi', listener),
  'webView.isAvailable': () => !!script.device.hasWebView,
  'shell.onBackKey': (listener: () => void) => void listeners.backKey.push(listener),
  'push.onTap': (listener: (payload: PushPayload) => void) => void listeners.pushTap.push(listener),
  'push.clientId': async () => 'demo-push-client',
  'payment.providers': async () => ['wxpay', 'alipay'],
  'share.providers': async () => ['weixin', 'qq', 'sinaweibo'],
  'oauth.providers': async () => (identity().platform === 'ios' ? ['weixin', 'apple'] : ['weixin']),
  'oauth.wechatUserInfo': async (): Promise<WechatUser> => ({
    openId: 'demo-wechat-openid',
    unionId: 'demo-wechat-unionid',
    nickName: '微信用户',
    avatarUrl: '',
  }),
  'location.current': async (): Promise<Position> => ({ longitude: 119.639, latitude: 29.087 }),
}
