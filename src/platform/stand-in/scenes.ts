/**
 * The demo cannot carry out some operations of a phone, such as a payment. Instead, it shows a sheet in which the user
 * selects the operation's outcome.
 */
import type { AppleIdentity } from '../oauth'
import { PAYMENT_CANCELLED, type PaymentProvider } from '../payment-provider'
import type { ShareCard } from '../share'

export type Outcome = 'success' | 'cancel' | 'failure'

/** The content of the sheet for one operation, and the operation's possible outcomes. */
export interface Scene {
  title: string
  /** The name of a Vant icon, such as "wechat-pay". */
  icon: string
  color: string
  /** The details of the operation that the sheet shows, by label. */
  facts: Record<string, string>
  /** The value to which the operation resolves if the user selects "success". */
  result?: unknown
  /** Simulates the real service if the user selects "success". For example, notifies the server of a payment. */
  succeed?(): unknown
  /** The error message if the user selects "cancel". Missing if a real phone reports no error in this case. */
  cancel?: string
  /** The error message if the user selects "failure". Without it, the sheet does not offer this outcome. */
  failure?: string
}

const WECHAT = '#07c160'
const INK = 'var(--ink)'

const signIn = { cancel: '用户取消登录', failure: '授权失败' }

const shareTargets = {
  weixin: { title: '分享给微信好友', icon: 'wechat', color: WECHAT },
  moments: { title: '分享到朋友圈', icon: 'wechat-moments', color: WECHAT },
  qq: { title: '分享给QQ好友', icon: 'qq', color: 'var(--blue)' },
  sinaweibo: { title: '分享到微博', icon: 'weibo', color: 'var(--orange)' },
}

const paymentLooks = {
  wxpay: { title: '微信支付', icon: 'wechat-pay', color: WECHAT },
  alipay: { title: '支付宝支付', icon: 'alipay', color: '#1677ff' },
}

/** Notifies the demo's server that an order is paid. Real payment services also do this with a short delay. */
function notifyPaid(orderInfo: string) {
  const address = /notify_url(?:":"|=)([^"&]+)/.exec(orderInfo)?.[1]
  if (address) setTimeout(() => fetch(decodeURIComponent(address), { method: 'POST' }), 1500)
}

/** The sheets, by operation. Each function gets the operation's arguments, so that the sheet can show them. */
export const scenes: Record<string, (...args: never[]) => Scene> = {
  'payment.request': (provider: PaymentProvider, orderInfo: string) => ({
    ...paymentLooks[provider],
    facts: { 支付渠道: provider, 订单信息: orderInfo },
    succeed: () => notifyPaid(orderInfo),
    cancel: PAYMENT_CANCELLED[provider],
    failure: 'requestPayment:fail 支付渠道暂不可用',
  }),
  'oauth.wechatLogin': () => ({
    title: '微信登录',
    icon: 'wechat',
    color: WECHAT,
    facts: { 申请获取: '昵称、头像' },
    ...signIn,
  }),
  'oauth.appleLogin': () => ({
    title: '通过 Apple 登录',
    icon: 'user',
    color: INK,
    facts: { 申请获取: '用户标识、身份令牌' },
    result: { user: 'demo-apple-user', identityToken: 'demo-apple-identity-token' } satisfies AppleIdentity,
    ...signIn,
  }),
  'share.send': (card: ShareCard) => ({
    ...shareTargets[card.scene === 'WXSceneTimeline' ? 'moments' : card.provider],
    facts: { 标题: card.title, 摘要: card.summary, 链接: card.link, 图片: card.picture },
    cancel: '用户取消分享',
    failure: '分享失败',
  }),
  'share.launchMiniProgram': (id: string) => ({
    title: '打开微信小程序',
    icon: 'miniprogram-o',
    color: WECHAT,
    facts: { 小程序: id },
    failure: '小程序打开失败',
  }),
  'dialler.call': (number: string) => ({
    title: '拨打电话',
    icon: 'phone',
    color: 'var(--green)',
    facts: { 号码: number },
    failure: '当前设备无法拨打电话',
  }),
  'webView.open': (url: string) => ({
    title: '打开网页',
    icon: 'link-o',
    color: 'var(--blue)',
    facts: { 地址: url },
    failure: '无法打开该链接',
  }),
  'shell.exit': () => ({
    title: '退出应用',
    icon: 'revoke',
    color: INK,
    facts: { 说明: '在手机上，应用会在此时关闭' },
  }),
}
