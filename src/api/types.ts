/** The server sends numbers as numbers or as strings. */
export type Numeric = number | string
export type Id = number | string
/** A boolean in one of the server's forms: 1, "1", true, 0, "0" or false. Read it with `isOn`. */
export type Flag = Numeric | boolean

/** The parameters of a query or a body. */
export type Params = Record<string, unknown>

/** A record without a type, because no page reads its fields yet. */
export type Row = Record<string, unknown>

export interface PageData {
  current_page: number
  last_page: number
  per_page: number
  total: number
  from: number
}

/** The body of every API response. */
export interface ResponseRecord<Data = Row> {
  status: string
  code: number
  message: string
  data: Data
  meta?: PageData
}

export type LoadingStatus = '' | 'loadingDefault' | 'loading' | 'no' | 'noDefault' | 'errorDefault' | 'error'
