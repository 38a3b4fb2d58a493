import { maskedPhone } from '@/utils/valid-reg'
import { type FormValues, isEmpty, textOf } from './values'

/** Removes masked phone numbers such as "138****0001", because they would overwrite the full ones on the server. */
export function postedValues(values: FormValues): FormValues {
  // The form with which a broker registers a new client may only ask for a masked number. The server has no full number
  // of this client yet.
  const registersClient = !isEmpty(values.distribution_id)
  if (registersClient) return { ...values }
  return Object.fromEntries(Object.entries(values).filter(([, value]) => !maskedPhone.test(textOf(value))))
}
