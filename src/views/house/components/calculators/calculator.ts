/** Shared code of the calculators' forms. */
import { getSetting, type SettingValue } from '@/api'
import { sideLoad } from '@/mixin'
import { hideToast, showToast, usePage } from '@/runtime'
import { cleanText } from '@/utils/clean-text'

export const TAX_REMARK = '房税计算仅供参考，实际房税金额由房管所评估'

const SETTINGS =
  'sy_one sy_three sy_four sy_five gjj_one gjj_five sf calculate taxes tenure repair repair_mj cost advance fund assess'
    .split(' ')
    .map((name) => `other.rate_${name}`)

/** Loads the site's rates, fees and remarks, by their setting keys. */
export const useRateSettings = () =>
  sideLoad(() => getSetting<Partial<Record<string, SettingValue>>>({ key: SETTINGS }), {
    failed: '加载出错了，请重新加载...',
  })

/** Converts a typed or pasted amount to the digits that calculations need: "1,200" and "１２００" become "1200". */
export function amountIn(text: string): string {
  const amount = cleanText(text)
  const hasThousands = /^\d+(,\d{3})+(\.\d*)?$/.test(amount)
  return hasThousands ? amount.replaceAll(',', '') : amount
}

/** Returns an error message if an amount is missing or not a number. */
export function amountFault(amount: string | 0, whenEmpty: string): string | undefined {
  if (!amount) return whenEmpty
  return /^\d+(\.\d*)?$/.test(amount) ? undefined : '请输入正确的数字'
}

/**
 * Returns a function that validates amounts of a form. It shows the first error and focuses the input with that name.
 */
export function useValidation<Field extends string>(
  amounts: Record<Field, string | 0>,
  whenEmpty: Partial<Record<Field, string>>,
) {
  const { scroller } = usePage()

  function validateNumber(field: Field) {
    hideToast()
    const fault = amountFault(amounts[field], whenEmpty[field] ?? '')
    if (!fault) return true
    showToast(fault)
    scroller.value?.querySelector<HTMLInputElement>(`input[name=${field}]`)?.focus()
    return false
  }

  return (...fields: Field[]) => fields.every(validateNumber)
}
