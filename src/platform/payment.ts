import { kit } from './kit'
import { PAYMENT_CANCELLED, type PaymentProvider } from './payment-provider'
import { service } from './service'

export { PAYMENT_CANCELLED, type PaymentProvider }

interface PaymentKit {
  providers(): Promise<{ providers: PaymentProvider[] }>
  request(order: { provider: PaymentProvider; orderInfo: string }): Promise<{ cancelled: boolean }>
}

const paymentKit = kit<PaymentKit>('TenvaraPayment', '在线支付')

export const payment = service('payment', {
  providers: async (): Promise<PaymentProvider[]> => (await paymentKit.ifInstalled()?.providers())?.providers ?? [],

  /** Resolves when the order is paid; rejects with the text of `PAYMENT_CANCELLED` when the user backs out. */
  async request(provider: PaymentProvider, orderInfo: string): Promise<void> {
    const { cancelled } = await paymentKit.required().request({ provider, orderInfo })
    if (cancelled) throw new Error(PAYMENT_CANCELLED[provider])
  },
})
