/** The kinds of row that the tables of `endpoints/` are written in. The last argument says what is special about one. */
import * as base from './base'
import { setCallOptions, type CallOptions } from './call-options'
import type { Id, Params, ResponseRecord, Row } from './types'

/** Takes a record and sends it as it is. */
const withRecord =
  (send: typeof base.get) =>
  <Data = Row>(path: string, how?: CallOptions) => {
    setCallOptions(path, how)
    return (data?: Params, options?: CallOptions) => send<Data>(path, data, options)
  }

/** Takes nothing. */
const withNothing =
  (send: typeof base.get) =>
  <Data = Row>(path: string, how?: CallOptions) => {
    setCallOptions(path, how)
    return (options?: CallOptions) => send<Data>(path, {}, options)
  }

/** Takes a bare value and sends it under `key`. */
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

/** An endpoint that answers a record, as `detailMixin` takes it. */
export type DetailLoader<Detail> = (query?: Params, options?: CallOptions) => Promise<ResponseRecord<Detail>>

/** One that answers a page of rows, as a list takes it. */
export type ListLoader<Item> = DetailLoader<Item[]>
