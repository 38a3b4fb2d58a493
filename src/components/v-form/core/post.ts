import { maskedPhone } from '@/utils/valid-reg'
import { type FormValues, isEmpty, textOf } from './values'

/**
 * Returns the form values to post, without masked phone numbers such as "138****0001", because these would overwrite
 * the full number on the server. Exception: when a broker registers a client for a project (`distribution_id`), some
 * sites only ask for the masked number.
 */
export function postedValues(values: FormValues): FormValues {
  if (!isEmpty(values.distribution_id)) return { ...values }
  return Object.fromEntries(Object.entries(values).filter(([, value]) => !maskedPhone.test(textOf(value))))
}
