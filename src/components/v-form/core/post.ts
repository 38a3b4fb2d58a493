import { maskedPhone } from '@/utils/valid-reg'
import { type FormValues, isEmpty, textOf } from './values'

/**
 * Returns the values to post. Leaves out a masked phone number, which would overwrite the real one, except in a
 * distribution report.
 */
export function postedValues(values: FormValues): FormValues {
  if (!isEmpty(values.distribution_id)) return { ...values }
  return Object.fromEntries(Object.entries(values).filter(([, value]) => !maskedPhone.test(textOf(value))))
}
