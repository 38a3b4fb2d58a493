/** Pays orders, for the checkout and for recharging the wallet. */
import { computed, reactive } from 'vue'
import { api, ApiError, isAborted, type CallOptions } from '@/api'
import { markPagesStale } from '@/api/base'
import type { OrderRecord, PayChannel } from '@/api/records/order'
import { payment, PAYMENT_CANCELLED, PAYMENT_UNREPORTED } from '@/platform/payment'
import { hideLoading, blockUntilSettled, showLoading, showModal, showToast, usePage } from '@/runtime'
import { useUsersStore } from '@/store'
import { isOff, isSet } from '@/utils'
import { sideLoad } from './block'

export type OutsideChannel = Exclude<PayChannel, 'balance'>

export const channelTitles: Record<PayChannel, string> = {
  balance: '余额支付',
  'wechat.app': '微信支付',
  'alipay.app': '支付宝支付',
}

const OUTSIDE_CHANNELS: OutsideChannel[] = ['wechat.app', 'alipay.app']
const PAID = 1
const SUCCESS_PAUSE = 1000
/** How long WeChat or Alipay may take to report a payment to the server, in seconds. */
const PATIENCE = 10

/** Whether the order still has to be paid. */
export const isDue = ({ status }: Pick<OrderRecord, 'status'>) => isOff(status ?? 0)

interface PayOptions {
  /** Runs after the success message. */
  afterPaid(): unknown
  failureText(reason: string): string
}

/** The state and methods of a page that takes payments, one at a time. */
export function payMixin(options: PayOptions) {
  const page = usePage()
  const switches = sideLoad(() => api.getSwitchThirdService())
  // Keep this page open if the account type changes while the user is in the payment app.
  page.hasUnsentInput = () => state.busy
  const state = reactive({
    switches,
    /** The payment apps that the site offers. */
    channels: computed(() => OUTSIDE_CHANNELS.filter((channel) => isSet(switches.data?.payment?.[channel]))),
    /** The order, as last fetched. */
    order: undefined as OrderRecord | undefined,
    /** True from the tap until the payment has failed or the page has moved on. */
    busy: false,
    look,
    pay,
    finishLatePayment,
  })

  async function look(order_no: string, options?: CallOptions) {
    state.order = (await api.getOrderGet({ order_no }, options)).data
    return state.order
  }

  /**
   * Polls the order once a second until it is no longer due. Continues after a lost response, but not after a refusal.
   */
  async function follow(order_no: string, looks: number): Promise<void> {
    const isOver = await look(order_no, { keep: true }).then(
      (order) => !isDue(order),
      ({ kind }: ApiError) => kind !== 'unanswered',
    )
    if (isOver || looks === 1) return
    await new Promise((resolve) => setTimeout(resolve, 1000))
    await follow(order_no, looks - 1)
  }

  async function request(order_no: string, pay_channel: PayChannel) {
    // For WeChat and Alipay this request only returns the payment parameters; no money is taken yet.
    const options = { keep: true, background: pay_channel !== 'balance' }
    const { data, message } = await api.postOrderPay({ order_no, pay_channel }, options)
    if (pay_channel === 'wechat.app') await payment.request('wxpay', JSON.stringify(data))
    if (pay_channel === 'alipay.app') await payment.request('alipay', message)
  }

  /**
   * Requests the payment and refetches the order, which may be paid even after a failure. Resolves to the failure, if
   * any.
   */
  async function settle(order_no: string, channel: PayChannel): Promise<Error | undefined> {
    const failure = (await request(order_no, channel).catch((reason: Error) => reason)) as Error | undefined
    // WeChat and Alipay report to the phone first. Until the server knows, other pages would still sell the same thing.
    const seconds = failure || channel === 'balance' ? 1 : PATIENCE
    await page.withTimeout(follow(order_no, seconds), seconds * 1000)
    markPagesStale()
    return failure
  }

  async function succeed() {
    showToast('支付成功', { icon: 'success', mask: true })
    // The profile contains what was bought: a VIP, a certification or a longer role.
    void useUsersStore().refetchUserinfo()
    await new Promise<void>((resolve) => page.after(SUCCESS_PAUSE, resolve))
    await options.afterPaid()
  }

  async function take({ order_no }: OrderRecord, channel: PayChannel) {
    const failure = await blockUntilSettled(settle(order_no, channel))
    if (isAborted(failure)) return
    const { status, status_title } = state.order!
    if (Number(status) === PAID || (!failure && isDue({ status }))) return succeed()
    if (!failure) return showToast(status_title, { mask: true })
    const text = failure.message
    if (Object.values<string>(PAYMENT_CANCELLED).includes(text)) return showToast('取消支付', { mask: true })
    const isOpen = text === PAYMENT_UNREPORTED || (failure instanceof ApiError && failure.kind === 'unknown')
    void showModal({ title: '提示', content: isOpen ? text : options.failureText(text), showCancel: false })
  }

  /**
   * Completes the payment of the last order if it has arrived late, without a report to the phone. Resolves to whether
   * it has, and only for an order of the same amount.
   */
  async function finishLatePayment(amount: string): Promise<boolean> {
    const { order } = state
    if (!order || !isDue(order) || Number(order.total_amount) !== Number(amount)) return false
    const { status } = await look(order.order_no).catch((reason: ApiError) => {
      // The server has dropped this order, and a new one will replace it.
      if (reason.kind === 'refused') return order
      throw reason
    })
    if (Number(status) !== PAID) return false
    await succeed()
    return true
  }

  async function pay(order_no: string, channel: PayChannel) {
    if (state.busy) return
    state.busy = true
    const shown = state.order
    showLoading(`${channel === 'balance' ? '' : '调用'}${channelTitles[channel]}中...`, { mask: true })
    try {
      const order = await look(order_no).finally(hideLoading)
      const hasNewTotal = shown?.order_no === order_no && Number(order.total_amount) !== Number(shown.total_amount)
      if (!isDue(order)) showToast(order.status_title, { mask: true })
      else if (hasNewTotal) showToast('订单金额有变动，请确认后再支付', { mask: true })
      else await take(order, channel)
    } finally {
      state.busy = false
    }
  }

  return state
}
