import { maskedPhone } from '@/utils/valid-reg'
import { type FormValues, isEmpty, textOf } from './values'

/** Removes masked phone numbers such as "138****0001", because they would overwrite the full ones on the server. */
export function postedValues(values: FormValues): FormValues {
  // When a broker registers a client, some sites only ask for the client's masked number. So keep this number.
  const registersClient = !isEmpty(values.distribution_id)
  if (registersClient) return { ...values }
  return Object.fromEntries(Object.entries(values).filter(([, value]) => !maskedPhone.test(textOf(value))))
}
