/** Paying an order, for the checkout and for the wallet's recharge. */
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
/** How long an outside payment may take to reach the server, in seconds. */
const PATIENCE = 10

/** Whether it still waits to be paid: nobody has paid it meanwhile, and it was neither closed nor refunded. */
export const isDue = ({ status }: Pick<OrderRecord, 'status'>) => isOff(status ?? 0)

interface PayOptions {
  /** Where the page goes once the user has read that the order is paid. */
  afterPaid(): unknown
  failureText(reason: string): string
}

/** A page that takes payments, one at a time. */
export function payMixin(options: PayOptions) {
  const page = usePage()
  const switches = sideLoad(() => api.getSwitchThirdService())
  // Whoever becomes a broker while they are with the payment's own app finds the page there.
  page.hasUnsentInput = () => state.busy
  const state = reactive({
    switches,
    /** The outside channels that the site has switched on. */
    channels: computed(() => OUTSIDE_CHANNELS.filter((channel) => isSet(switches.data?.payment?.[channel]))),
    /** The order, as it was when the server was last asked. */
    order: undefined as OrderRecord | undefined,
    /** Until the page has gone on from a success. */
    busy: false,
    look,
    pay,
    finishLatePayment,
  })

  async function look(order_no: string, options?: CallOptions) {
    state.order = (await api.getOrderGet({ order_no }, options)).data
    return state.order
  }

  /** Looks at the order, and once a second again while it is due. A line that breaks is tried again, a refusal is not. */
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
    // An outside channel takes no money yet: that brings what the payment's own app is told.
    const options = { keep: true, background: pay_channel !== 'balance' }
    const { data, message } = await api.postOrderPay({ order_no, pay_channel }, options)
    if (pay_channel === 'wechat.app') await payment.request('wxpay', JSON.stringify(data))
    if (pay_channel === 'alipay.app') await payment.request('alipay', message)
  }

  /** Gives why it has failed, if so. The order is read again, for it may be paid whatever was reported. */
  async function settle(order_no: string, channel: PayChannel): Promise<Error | undefined> {
    const failure = (await request(order_no, channel).catch((reason: Error) => reason)) as Error | undefined
    // An outside channel tells the phone first. Until the server knows, what was paid for would still be on sale.
    const seconds = failure || channel === 'balance' ? 1 : PATIENCE
    await page.withTimeout(follow(order_no, seconds), seconds * 1000)
    markPagesStale()
    return failure
  }

  async function succeed() {
    showToast('支付成功', { icon: 'success', mask: true })
    // It tells of what was bought: a VIP, a certification, a longer role.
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

  /** Whether an order of that amount has been paid since, though nobody had told the phone. The page then goes on. */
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
