/** Functions to pay an order. Used by the checkout page and by the page that recharges the wallet. */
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
/** How long to wait for WeChat or Alipay to report a payment to the server, in seconds. */
const PATIENCE = 10

/** Returns whether the user still has to pay the order. */
export const isDue = ({ status }: Pick<OrderRecord, 'status'>) => isOff(status ?? 0)

interface PayOptions {
  /** Called after a successful payment, when the user has seen the success message. */
  afterPaid(): unknown
  failureText(reason: string): string
}

/** Creates the state and methods of a page on which the user can pay. Only one payment can run at a time. */
export function payMixin(options: PayOptions) {
  const page = usePage()
  const switches = sideLoad(() => api.getSwitchThirdService())
  // If the user's account type changes, for example because they have become a broker, the app may close the visible
  // page, but not if it has unsent input. To keep this page open during a payment, count the payment as unsent input.
  page.hasUnsentInput = () => state.busy
  const state = reactive({
    switches,
    /** The payment apps that the site accepts: WeChat, Alipay, or both. */
    channels: computed(() => OUTSIDE_CHANNELS.filter((channel) => isSet(switches.data?.payment?.[channel]))),
    /** The order to pay, as the server has last returned it. */
    order: undefined as OrderRecord | undefined,
    /** True from the tap on the pay button until the payment has failed or the next page has opened. */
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
   * Polls the order once a second, at most `maxPolls` times, until the user no longer has to pay it. Continues if a
   * response is lost, but stops if the server refuses the request.
   */
  async function pollOrder(order_no: string, maxPolls: number): Promise<void> {
    const isOver = await look(order_no, { keep: true }).then(
      (order) => !isDue(order),
      ({ kind }: ApiError) => kind !== 'unanswered',
    )
    if (isOver || maxPolls === 1) return
    await new Promise((resolve) => setTimeout(resolve, 1000))
    await pollOrder(order_no, maxPolls - 1)
  }

  async function request(order_no: string, pay_channel: PayChannel) {
    // A payment from the wallet ("balance") takes the money at once. If the response is lost, the app warns the user
    // that they may already have paid. For WeChat and Alipay, this request only returns the parameters for the payment
    // app. The option `background` then prevents the warning, because the user has not paid yet.
    const options = { keep: true, background: pay_channel !== 'balance' }
    const { data, message } = await api.postOrderPay({ order_no, pay_channel }, options)
    if (pay_channel === 'wechat.app') await payment.request('wxpay', JSON.stringify(data))
    if (pay_channel === 'alipay.app') await payment.request('alipay', message)
  }

  /**
   * Requests the payment and then refetches the order, because the order may be paid even if the request has failed.
   * Resolves to the error if the payment has failed, and otherwise to undefined.
   */
  async function settle(order_no: string, channel: PayChannel): Promise<Error | undefined> {
    const failure = (await request(order_no, channel).catch((reason: Error) => reason)) as Error | undefined
    // WeChat and Alipay report a payment to the phone first, and to the server later. Wait for the server, because
    // until then other pages would still offer the product that the user has just paid.
    const seconds = failure || channel === 'balance' ? 1 : PATIENCE
    await page.withTimeout(pollOrder(order_no, seconds), seconds * 1000)
    markPagesStale()
    return failure
  }

  async function succeed() {
    showToast('支付成功', { icon: 'success', mask: true })
    // Refetch the user's profile, because it contains what they have bought, for example a VIP membership or a
    // certification.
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
   * Call this before creating an order for `amount` yuan, so that the user does not pay twice. If the last order has
   * the same amount, checks whether it has been paid meanwhile. If so, shows the success message, calls `afterPaid` and
   * resolves to true.
   */
  async function finishLatePayment(amount: string): Promise<boolean> {
    const { order } = state
    if (!order || !isDue(order) || Number(order.total_amount) !== Number(amount)) return false
    const { status } = await look(order.order_no).catch((reason: ApiError) => {
      // Before the app creates a new order, it asks the server whether the user has already paid the last one. If the
      // server refuses this request, for example because the last order no longer exists, the app cannot find out. It
      // then accepts the small risk that the user pays twice. Otherwise the user could not pay at all, because the
      // server would refuse every retry too. So return the app's copy of the last order, which has the status "unpaid".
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
