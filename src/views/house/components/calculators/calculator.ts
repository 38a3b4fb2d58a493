/** What the forms of all calculators have in common. */
import { getSetting, type SettingValue } from '@/api'
import { sideLoad } from '@/mixin'
import { hideToast, showToast, usePage } from '@/runtime'

export const TAX_REMARK = '房税计算仅供参考，实际房税金额由房管所评估'

const SETTINGS =
  'sy_one sy_three sy_four sy_five gjj_one gjj_five sf calculate taxes tenure repair repair_mj cost advance fund assess'
    .split(' ')
    .map((name) => `other.rate_${name}`)

/** The site's rates, fees and remarks by their keys. */
export const useRateSettings = () =>
  sideLoad(() => getSetting<Partial<Record<string, SettingValue>>>({ key: SETTINGS }), {
    failed: '加载出错了，请重新加载...',
  })

/** What is wrong with a typed amount, if anything. */
export function amountFault(amount: string | 0, whenEmpty: string): string | undefined {
  if (!amount) return whenEmpty
  return /^\d+(\.\d*)?$/.test(amount) ? undefined : '请输入正确的数字'
}

/** Makes the check of a form's amounts. The first one that fails is told and takes the focus, by its input's name. */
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
