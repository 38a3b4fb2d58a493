import type { FormFieldRecord } from '@/api/records/form'
import { type FieldProps, telcode, text } from './fields'

/** The site settings that switch the SMS code on or off, one for each type of enquiry. */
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

/** Returns the fields for the user's own phone number and for the six-digit SMS code that confirms it. */
export function phoneAndCode(phoneProps?: FieldProps, codeProps?: FieldProps): FormFieldRecord[] {
  return [
    text('phone', '手机号码', { required: true, rules: ['isTel'], autocomplete: 'tel', ...phoneProps }),
    telcode('vercode', '验证码', { required: true, field: 'phone', rules: ['isLength_6'], max: 6, ...codeProps }),
  ]
}

/**
 * Returns the fields for a phone number and its SMS code in an enquiry. Logged-in users need no code for their
 * account's number. The site setting `codeSwitch` can switch the code off for everybody.
 */
export function leadPhone(codeSwitch?: CodeSwitch, phoneProps?: FieldProps, codeProps?: FieldProps): FormFieldRecord[] {
  const source = codeSwitch && { set_data_system: `control_form.control_form_${codeSwitch}` }
  return phoneAndCode({ label: '手机', only_self: true, ...source, ...phoneProps }, { ...source, ...codeProps })
}
