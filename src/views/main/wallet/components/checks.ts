/** Whether a text is an amount in yuan, with at most two decimals and no leading zeros. */
export const isAmount = (text: string) => /^(0|[1-9]\d*)(\.\d{0,2})?$/.test(text)

/** Validates a card number with the Luhn algorithm. */
function isCardNumber(text: string): boolean {
  if (!/^\d{2,}$/.test(text)) return false
  const weighted = Array.from(text, (digit, at) => Number(digit) * ((text.length - at) % 2 ? 1 : 2))
  return weighted.reduce((sum, value) => sum + (value > 9 ? value - 9 : value), 0) % 10 === 0
}

export interface Withdrawal {
  account_type: '支付宝' | '银行卡'
  account_num: string
  account_name: string
  amount: string
}

/** Returns the first error in a withdrawal, or undefined if it is valid. */
export function faultOf({ amount, account_type, account_num, account_name }: Withdrawal, withdrawable: number) {
  if (!isAmount(amount)) return '提现金额错误'
  if (Number(amount) > withdrawable) return '可提现金额不足，请重新输入'
  if (!account_num) return '请填写账户号码'
  if (account_type === '银行卡' && !isCardNumber(account_num)) return '银行卡账号有误'
  if (!account_name) return '请填写账户主名称'
}
