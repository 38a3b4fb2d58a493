export type PaymentProvider = 'wxpay' | 'alipay'

/** How a payment fails when the user backs out of it. */
export const PAYMENT_CANCELLED: Record<PaymentProvider, string> = {
  wxpay: 'requestPayment:fail [payment微信:-2]User canceled',
  alipay: 'requestPayment:fail [payment支付宝:62001]用户中途取消支付操作',
}

/** How it fails when the user has come back, and nobody says what became of it. */
export const PAYMENT_UNREPORTED = '没有收到支付结果，请先查看订单再重试'
