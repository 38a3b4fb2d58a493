/*
 * Looks up records for a search field: a keyword selects the field's search URL, an empty one its
 * default list, with the query built alike.
 */
import { useLookup, type Lookup, type LookupHooks } from '@/mixin/lookup'
import { fillQuery } from '@/utils'
import type { FormValues } from '../core/values'
import type { Field } from '../field'

export type Search = Lookup<FormValues>

export const useSearch = ({ datas, form }: Field, hooks: LookupHooks<FormValues>): Search =>
  useLookup(
    (keyword) => ({
      url: keyword ? datas.sql?.url : datas.default_sql_url,
      query: fillQuery(datas.sql?.query ?? {}, form.query),
    }),
    hooks,
  )
