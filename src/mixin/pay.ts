import { computed, reactive } from 'vue'
import { api, ApiError, isAborted, type CallOptions, type ResponseRecord } from '@/api'
import { markPagesStale } from '@/api/base'
import type { OrderRecord, PayChannel } from '@/api/records/order'
import { payment, PAYMENT_CANCELLED, PAYMENT_UNREPORTED, type PaymentProvider } from '@/platform/payment'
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

interface PaymentApp {
  provider: PaymentProvider
  /** Returns the details of the order that the payment app needs, from the response to `order/pay`. */
  orderInfo(response: ResponseRecord<unknown>): string
}

const paymentApps: Record<OutsideChannel, PaymentApp> = {
  'wechat.app': { provider: 'wxpay', orderInfo: ({ data }) => JSON.stringify(data) },
  'alipay.app': { provider: 'alipay', orderInfo: ({ message }) => message },
}
const OUTSIDE_CHANNELS = Object.keys(paymentApps) as OutsideChannel[]
const UNPAID = 0
const PAID = 1
const SUCCESS_PAUSE = 1000
/** How long to wait for WeChat or Alipay to report a payment to the server, in seconds. */
const PATIENCE = 10

/** Returns whether the user still has to pay the order. */
export const isDue = ({ status }: Pick<OrderRecord, 'status'>) => isOff(status ?? 0)

interface PayOptions {
  /** Called after a successful payment, when the user has seen the success message. */
  afterPaid(): unknown
  failureText(reason: string): string
}

/** Creates the state and methods of a page on which the user can pay: the checkout, and the recharge of the wallet. */
export function payMixin(options: PayOptions) {
  const page = usePage()
  /** The payment apps that the site accepts and the phone has: WeChat, Alipay, or both. */
  const channels = sideLoad(async () => {
    const { data } = await api.getSwitchThirdService()
    const providers = await payment.providers().catch(({ message }: Error) => {
      // The app shows the message of an `ApiError` to the user. It only logs other errors.
      throw new ApiError('unanswered', message)
    })
    const isUsable = (channel: OutsideChannel) =>
      isSet(data?.payment?.[channel]) && providers.includes(paymentApps[channel].provider)
    return { data: OUTSIDE_CHANNELS.filter(isUsable) }
  })
  // Treat a payment in progress like unsent input, so that the app does not close the page meanwhile.
  page.hasUnsentInput = () => state.busy
  const state = reactive({
    channels,
    /** Tells the user that there is no payment app. Empty if there is one, and until the app knows. */
    noAppNotice: computed(() => (channels.status === 'ready' && !channels.filled ? '当前版本未开通在线支付功能' : '')),
    /** The order to pay, as the server has last returned it. */
    order: undefined as OrderRecord | undefined,
    /** True from the tap on the pay button until the payment has failed or the next page has opened. */
    busy: false,
    fetchOrder,
    pay,
    finishLatePayment,
  })

  async function fetchOrder(order_no: string, options?: CallOptions) {
    state.order = (await api.getOrderGet({ order_no }, options)).data
    return state.order
  }

  /** Refetches the order every second while it is unpaid, at most `maxPolls` times. */
  async function pollOrder(order_no: string, maxPolls: number): Promise<void> {
    const isResponseLost = ({ kind }: ApiError) => kind === 'unanswered'
    const shouldContinue = await fetchOrder(order_no, { keep: true }).then(isDue, isResponseLost)
    if (!shouldContinue || maxPolls === 1) return
    await new Promise((resolve) => setTimeout(resolve, 1000))
    await pollOrder(order_no, maxPolls - 1)
  }

  async function requestPayment(order_no: string, pay_channel: PayChannel) {
    const isPaidLater = pay_channel !== 'balance'
    const response = await api.postOrderPay({ order_no, pay_channel }, { keep: true, background: isPaidLater })
    if (!isPaidLater) return
    const { provider, orderInfo } = paymentApps[pay_channel]
    await payment.request(provider, orderInfo(response))
  }

  /** Pays an order and refetches it, even after an error, because the user may have paid nevertheless. */
  async function payAndRefetch(order_no: string, channel: PayChannel): Promise<Error | undefined> {
    const failure = (await requestPayment(order_no, channel).catch((reason: Error) => reason)) as Error | undefined
    // WeChat and Alipay report a payment to the server with a delay, so poll the order until the server knows about the
    // payment. In all other cases, one refetch is enough.
    const isReportPending = !failure && channel !== 'balance'
    const seconds = isReportPending ? PATIENCE : 1
    await page.withTimeout(pollOrder(order_no, seconds), seconds * 1000)
    // Mark the other pages as stale only now, because an earlier refetch would not contain the payment.
    markPagesStale()
    return failure
  }

  async function succeed() {
    showToast('支付成功', { icon: 'success', mask: true })
    // The profile contains what the user has bought, for example a VIP membership.
    void useUsersStore().refetchUserinfo()
    await new Promise<void>((resolve) => page.after(SUCCESS_PAUSE, resolve))
    await options.afterPaid()
  }

  async function payAndShowResult({ order_no }: OrderRecord, channel: PayChannel) {
    const failure = await blockUntilSettled(payAndRefetch(order_no, channel))
    if (isAborted(failure)) return
    const { status, status_title } = state.order!
    const isReportedLate = !failure && isDue({ status })
    if (Number(status) === PAID || isReportedLate) return succeed()
    if (!failure) return showToast(status_title, { mask: true })
    const text = failure.message
    if (Object.values<string>(PAYMENT_CANCELLED).includes(text)) return showToast('取消支付', { mask: true })
    const mayHavePaid = text === PAYMENT_UNREPORTED || (failure instanceof ApiError && failure.kind === 'unknown')
    void showModal({ title: '提示', content: mayHavePaid ? text : options.failureText(text), showCancel: false })
  }

  /**
   * Resolves to true if a payment that seemed to fail has succeeded after all. With `amount`, this only applies to a
   * payment of so many yuan. Call this before creating another order, so that the user does not pay twice.
   */
  async function finishLatePayment(amount?: string): Promise<boolean> {
    const { order: lastOrder } = state
    if (!lastOrder || !isDue(lastOrder)) return false
    if (amount !== undefined && Number(lastOrder.total_amount) !== Number(amount)) return false
    const { status } = await fetchOrder(lastOrder.order_no).catch((reason: ApiError) => {
      // If the server refuses this request, treat the order as unpaid, so that the user can create a new order.
      if (reason.kind === 'refused') return { status: UNPAID }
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
      const order = await fetchOrder(order_no).finally(hideLoading)
      const hasNewTotal = shown?.order_no === order_no && Number(order.total_amount) !== Number(shown.total_amount)
      if (!isDue(order)) showToast(order.status_title, { mask: true })
      else if (hasNewTotal) showToast('订单金额有变动，请确认后再支付', { mask: true })
      else await payAndShowResult(order, channel)
    } finally {
      state.busy = false
    }
  }

  return state
}
