import type { RelateParams } from '@/api/records/form'
import type { Params } from '@/api/types'
import { type FormValues, isEmpty, partsOf, textOf } from './values'

/** Returns the keys of the other fields on which a field's options depend. */
export function relatedKeys({ key, key1 }: Partial<RelateParams> = {}): string[] {
  return [key, key1].flatMap((name) => name || [])
}

/** Returns the request for a field's options, or undefined while a required parameter is empty. */
export function relatedRequest(params: RelateParams | undefined, values: FormValues) {
  if (!params?.url) return
  const query: Params = {}
  for (const [name, given] of Object.entries(params.query ?? {})) {
    const key = relatedKeys(params).find((related) => given === `[${related}]`)
    if (!key) query[name] = given
    else if (!isEmpty(values[key])) query[name] = textOf(values[key])
  }
  const required = partsOf(params.isNull)
  return required.some((name) => isEmpty(query[name])) ? undefined : { url: params.url, query }
}
