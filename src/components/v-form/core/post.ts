import { maskedPhone } from '@/utils/valid-reg'
import { type FormValues, isEmpty, textOf } from './values'

/** What is posted. A masked phone would overwrite the real one, except in a distribution report, which asks for it. */
export function postedValues(values: FormValues): FormValues {
  if (!isEmpty(values.distribution_id)) return { ...values }
  return Object.fromEntries(Object.entries(values).filter(([, value]) => !maskedPhone.test(textOf(value))))
}
