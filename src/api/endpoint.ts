/** The functions that define the endpoints in `endpoints/`. Their last argument has the options of every call. */
import * as base from './base'
import { setCallOptions, type CallOptions } from './call-options'
import type { Id, Params, ResponseRecord, Row } from './types'

/** An endpoint that takes any parameters. */
const withRecord =
  (send: typeof base.get) =>
  <Data = Row>(path: string, how?: CallOptions) => {
    setCallOptions(path, how)
    return (data?: Params, options?: CallOptions) => send<Data>(path, data, options)
  }

/** An endpoint without parameters. */
const withNothing =
  (send: typeof base.get) =>
  <Data = Row>(path: string, how?: CallOptions) => {
    setCallOptions(path, how)
    return (options?: CallOptions) => send<Data>(path, {}, options)
  }

/** An endpoint with one parameter, `key`, whose value is the argument. */
const withValue =
  (send: typeof base.get) =>
  <Data = Row>(key: string, path: string, how?: CallOptions) => {
    setCallOptions(path, how)
    return (value: Id, options?: CallOptions) => send<Data>(path, { [key]: value }, options)
  }

export const get = withRecord(base.get)
export const post = withRecord(base.post)
export const getBare = withNothing(base.get)
export const postBare = withNothing(base.post)
export const getBy = withValue(base.get)
export const postBy = withValue(base.post)

/** An endpoint that returns a record, as `detailMixin` needs it. */
export type DetailLoader<Detail> = (query?: Params, options?: CallOptions) => Promise<ResponseRecord<Detail>>

/** An endpoint that returns a page of rows, as `listMixin` needs it. */
export type ListLoader<Item> = DetailLoader<Item[]>
