import type { FormFieldRecord } from '@/api/records/form'
import { type FieldProps, telcode, text } from './fields'

/** The site switches that say whether a kind of lead must prove its phone number. */
export type CodeSwitch =
  | 'sale_reserve'
  | 'sale_bargain'
  | 'rent_reserve'
  | 'house_reserve'
  | 'house_activity'
  | 'house_intertion'
  | 'house_help'
  | 'house_red'
  | 'house_groupbuy'
  | 'house_condo'
  | 'subscribe'

/** A phone number and the six-digit code that is texted to it. */
export function phoneAndCode(phoneProps?: FieldProps, codeProps?: FieldProps): FormFieldRecord[] {
  return [
    text('phone', '手机号码', { required: true, rules: ['isTel'], ...phoneProps }),
    telcode('vercode', '验证码', { required: true, field: 'phone', rules: ['isLength_6'], max: 6, ...codeProps }),
  ]
}

/** The pair as a lead has it: no code for the user's own number, and none where the site has switched it off. */
export function leadPhone(codeSwitch?: CodeSwitch, phoneProps?: FieldProps, codeProps?: FieldProps): FormFieldRecord[] {
  const source = codeSwitch && { set_data_system: `control_form.control_form_${codeSwitch}` }
  return phoneAndCode({ label: '手机', only_self: true, ...source, ...phoneProps }, { ...source, ...codeProps })
}
