/** The kinds of row that the tables of `endpoints/` are written in. The last argument says what is special about one. */
import * as base from './base'
import { detailData, listData, type DetailStateRecord, type ListStateRecord } from './loaders'
import { special, type CallOptions } from './special'
import type { Id, Params, ResponseRecord, Row } from './types'

/** Takes a record and sends it as it is. */
const withRecord =
  (send: typeof base.get) =>
  <Data = Row>(path: string, how?: CallOptions) => {
    special(path, how)
    return (data?: Params, options?: CallOptions) => send<Data>(path, data, options)
  }

/** Takes nothing. */
const withNothing =
  (send: typeof base.get) =>
  <Data = Row>(path: string, how?: CallOptions) => {
    special(path, how)
    return (options?: CallOptions) => send<Data>(path, {}, options)
  }

/** Takes a bare value and sends it under `key`. */
const withValue =
  (send: typeof base.get) =>
  <Data = Row>(key: string, path: string, how?: CallOptions) => {
    special(path, how)
    return (value: Id, options?: CallOptions) => send<Data>(path, { [key]: value }, options)
  }
export const get = withRecord(base.get)
export const post = withRecord(base.post)
export const getBare = withNothing(base.get)
export const postBare = withNothing(base.post)
export const getBy = withValue(base.get)
export const postBy = withValue(base.post)

/** Given a page's state it loads into that page; given a plain query it is a GET. */
interface Loader<Kind, State, Data> {
  (state: State): Promise<void>
  (query?: Params, options?: CallOptions): Promise<ResponseRecord<Data>>
  kind: Kind
}

export type ListLoader<Item> = Loader<'list', ListStateRecord<unknown>, Item[]>
export type DetailLoader<Detail> = Loader<'detail', DetailStateRecord<unknown>, Detail>

const loader =
  <Kind extends string, State>(kind: Kind, mark: keyof State, load: (path: string, state: State) => Promise<void>) =>
  <Data>(path: string, how?: CallOptions) => {
    special(path, how)
    const call = (argument: Params = {}, options?: CallOptions) =>
      mark in argument ? load(path, argument as State) : base.get<Data>(path, argument, options)
    return Object.assign(call, { kind }) as Loader<Kind, State, Data>
  }

export const list: <Item = Row>(path: string, how?: CallOptions) => ListLoader<Item> = loader(
  'list',
  'filterParams',
  listData,
)

export const detail: <Detail = Row>(path: string, how?: CallOptions) => DetailLoader<Detail> = loader(
  'detail',
  'detail',
  detailData,
)
