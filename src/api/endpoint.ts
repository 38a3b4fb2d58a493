/** Functions that create API functions. For example, `get('sale/list')` creates the one for resale listings. */
import * as base from './base'
import { setCallOptions, type CallOptions } from './call-options'
import type { Id, Params, ResponseRecord, Row } from './types'

const withParams =
  (send: typeof base.get) =>
  <Data = Row>(path: string, defaults?: CallOptions) => {
    setCallOptions(path, defaults)
    return (data?: Params, options?: CallOptions) => send<Data>(path, data, options)
  }

const withOneParam =
  (send: typeof base.get) =>
  <Data = Row>(key: string, path: string, defaults?: CallOptions) => {
    setCallOptions(path, defaults)
    return (value: Id, options?: CallOptions) => send<Data>(path, { [key]: value }, options)
  }

/** Creates API functions that take an object with the request's parameters, as in `api.getSaleList({ page: 1 })`. */
export const get = withParams(base.get)
export const post = withParams(base.post)

/**
 * Creates API functions for requests with a single parameter. For example, `getBy('id', 'houses/around')` returns a
 * function that takes an id.
 */
export const getBy = withOneParam(base.get)
export const postBy = withOneParam(base.post)

type Loader<Data> = (query?: Params, options?: CallOptions) => Promise<ResponseRecord<Data>>

/** The type of an API function that loads one record. `detailMixin` needs such a function. */
export type DetailLoader<Detail> = Loader<Detail>

/** The type of an API function that loads one page of a list. `listMixin` needs such a function. */
export type ListLoader<Item> = Loader<Item[]>
