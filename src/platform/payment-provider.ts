export type PaymentProvider = 'wxpay' | 'alipay'

/** The error message after the user has cancelled a payment, by provider. */
export const PAYMENT_CANCELLED: Record<PaymentProvider, string> = {
  wxpay: 'requestPayment:fail [payment微信:-2]User canceled',
  alipay: 'requestPayment:fail [payment支付宝:62001]用户中途取消支付操作',
}

/** The error message if the user has returned from the payment app, but that app has not reported a result. */
export const PAYMENT_UNREPORTED = '没有收到支付结果，请先查看订单再重试'
