/*
 * Words a field's prompt by its type: one for choices, one for numbers, and one for other inputs.
 */
import type { FormFieldRecord } from '@/api/records/form'
import { decimalsOf } from './number'

const chosenTypes = ['checkbox', 'radio', 'radiorelate', 'idate', 'cascader', 'ajax']

export function placeholderOf({ type = 'text', label = '', decimal, placeholder }: FormFieldRecord): string {
  if (chosenTypes.includes(type)) return `请选择${label}`
  if (type !== 'number') return placeholder || `请输入${label}`
  // A number field ignores its own `placeholder`. A missing `decimal` gives "2位小数", and 0 gives
  // "整数".
  const places = decimalsOf(decimal)
  return `请输入${label},仅允许${places ? `${places}位小数` : '整数'}`
}
