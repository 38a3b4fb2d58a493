/** Paying an order, for the checkout and for the wallet's recharge. */
import { computed, reactive } from 'vue'
import { api, ApiError, failureText, isAborted } from '@/api'
import type { OrderRecord, PayChannel } from '@/api/records/order'
import { payment, PAYMENT_CANCELLED, PAYMENT_UNREPORTED } from '@/platform/payment'
import { showLoading, showModal, showToast, usePage, type Page } from '@/runtime'
import { useUsersStore } from '@/store'
import { isObject, isOff, isSet, parseJSON } from '@/utils'
import { sideLoad } from './block'

export type OutsideChannel = Exclude<PayChannel, 'balance'>
type PayOutcome = { status: 'paid' | 'cancelled' } | { status: 'failed' | 'unknown'; reason: string }

export const channelTitles: Record<PayChannel, string> = {
  balance: '余额支付',
  'wechat.app': '微信支付',
  'alipay.app': '支付宝支付',
}

const OUTSIDE_CHANNELS: OutsideChannel[] = ['wechat.app', 'alipay.app']
const SUCCESS_PAUSE = 1000

/** The points spent on an order. Attributes that cannot be read count as none. */
export function usedPoints({ good_attrs }: Pick<OrderRecord, 'good_attrs'>): number {
  const attrs = parseJSON(good_attrs)
  return (isObject(attrs) && Number(attrs.user_point)) || 0
}

export function outcomeOfFailure(reason: unknown): PayOutcome {
  const isCancel = Object.values<unknown>(PAYMENT_CANCELLED).includes((reason as Error).message)
  return isCancel ? { status: 'cancelled' } : { status: 'failed', reason: failureText(reason) }
}

async function isPaid(order_no: string): Promise<boolean> {
  const order = await api.getOrderGet({ order_no }, { quiet: true }).catch(() => undefined)
  return !isOff(order?.data?.status ?? 0)
}

/** Asks the server and then, for an outside channel, the phone, unless the user has left the page by then. */
async function payOrder(page: Page, order_no: string, pay_channel: PayChannel): Promise<PayOutcome> {
  const asking = api.postOrderPay({ order_no, pay_channel })
  showLoading(`${pay_channel === 'balance' ? '' : '调用'}${channelTitles[pay_channel]}中...`, { mask: true })
  try {
    const { data, message } = await asking
    if (pay_channel !== 'balance' && !page.state.shown) return { status: 'cancelled' }
    if (pay_channel === 'wechat.app') await payment.request('wxpay', JSON.stringify(data))
    if (pay_channel === 'alipay.app') await payment.request('alipay', message)
    return { status: 'paid' }
  } catch (reason) {
    if (isAborted(reason)) throw reason
    if ((reason as Error).message === PAYMENT_UNREPORTED)
      return (await isPaid(order_no)) ? { status: 'paid' } : { status: 'unknown', reason: PAYMENT_UNREPORTED }
    if (reason instanceof ApiError && reason.kind === 'unknown') return { status: 'unknown', reason: reason.message }
    return outcomeOfFailure(reason)
  }
}

interface PayOptions {
  /** Where the page goes once the user has read that the order is paid. */
  afterPaid(): unknown
  failureText(reason: string): string
}

/** A page that takes one payment. */
export function payMixin(options: PayOptions) {
  const page = usePage()
  const switches = sideLoad(() => api.getSwitchThirdService())
  const state = reactive({
    switches,
    /** The outside channels that the site has switched on. */
    channels: computed(() => OUTSIDE_CHANNELS.filter((channel) => isSet(switches.data?.payment?.[channel]))),
    /** A payment is under way, or has been made: no other starts. */
    locked: false,
    pay,
  })

  function tell(outcome: PayOutcome) {
    if (outcome.status === 'failed' || outcome.status === 'unknown') {
      const content = outcome.status === 'failed' ? options.failureText(outcome.reason) : outcome.reason
      return showModal({ title: '提示', content, stays: true })
    }
    if (outcome.status === 'cancelled') return showToast('取消支付', { mask: true })
    showToast('支付成功', { icon: 'success', mask: true })
    page.after(SUCCESS_PAUSE, options.afterPaid)
  }

  /** `order` gives the order's number, creating the order if need be; without one nothing is paid. */
  async function pay(channel: PayChannel, order: () => string | Promise<string | undefined>) {
    if (state.locked) return
    state.locked = true
    let outcome: PayOutcome | undefined
    try {
      const order_no = await order()
      if (order_no && page.state.shown) outcome = await payOrder(page, order_no, channel)
    } finally {
      state.locked = outcome?.status === 'paid'
    }
    if (outcome) void tell(outcome)
    // It tells of what was bought: a VIP, a certification, a longer role.
    if (outcome?.status === 'paid') void useUsersStore().refreshUserinfo()
  }

  return state
}
