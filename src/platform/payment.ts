import { startTimer } from './away'
import { kit } from './kit'
import { PAYMENT_CANCELLED, PAYMENT_UNREPORTED, type PaymentProvider } from './payment-provider'
import { service } from './service'

export { PAYMENT_CANCELLED, PAYMENT_UNREPORTED, type PaymentProvider }

interface PaymentKit {
  providers(): Promise<{ providers: PaymentProvider[] }>
  request(order: { provider: PaymentProvider; orderInfo: string }): Promise<{ cancelled: boolean }>
}

const paymentKit = kit<PaymentKit>('TenvaraPayment', '在线支付')

/** How long the payment app may take to open, in milliseconds. */
const OPENING_TIME = 20_000
/** How long to wait for the payment app's result after the user has returned from that app, in milliseconds. */
const PATIENCE = 3000

/**
 * Adds a timeout to a payment, because the payment app, such as WeChat, may never open or never report a result. There
 * is no time limit while the user is in that app.
 */
function withTimeout<Answer>(paying: Promise<Answer>): Promise<Answer> {
  const waiting = new AbortController()
  let cancelTimer: () => void
  const timeout = new Promise<never>((_, reject) => {
    const giveUp = () => reject(new Error(PAYMENT_UNREPORTED))
    function waitForOpening() {
      // Without the focus, something covers the app. For example, the phone asks whether to open the payment app.
      cancelTimer = startTimer(OPENING_TIME, () => (document.hasFocus() ? giveUp() : waitForOpening()))
    }
    function restartTimer() {
      cancelTimer()
      if (document.visibilityState === 'visible') cancelTimer = startTimer(PATIENCE, giveUp)
    }
    waitForOpening()
    document.addEventListener('visibilitychange', restartTimer, { signal: waiting.signal })
  })
  return Promise.race([paying, timeout]).finally(() => {
    waiting.abort()
    cancelTimer()
  })
}

export const payment = service('payment', {
  providers: async (): Promise<PaymentProvider[]> => (await paymentKit.ifInstalled()?.providers())?.providers ?? [],

  /** Resolves when the user has paid the order. Rejects with `PAYMENT_CANCELLED` if the user cancels. */
  async request(provider: PaymentProvider, orderInfo: string): Promise<void> {
    const { cancelled } = await withTimeout(paymentKit.required().request({ provider, orderInfo }))
    if (cancelled) throw new Error(PAYMENT_CANCELLED[provider])
  },
})
