/** The server writes a number now as a number, now as a text. */
export type Numeric = number | string
export type Id = number | string
/** A yes or no, as 1, "1" or true and as 0, "0" or false. It fits no boolean: `isOn` reads it. */
export type Flag = Numeric | boolean

/** A query or a body. */
export type Params = Record<string, unknown>

/** A record whose fields no page reads yet. The first page that does gives its endpoint a type from `records/`. */
export type Row = Record<string, unknown>

export interface PageData {
  current_page: number
  last_page: number
  per_page: number
  total: number
  from: number
}

/** Every answer of the API. */
export interface ResponseRecord<Data = Row> {
  status: string
  code: number
  message: string
  data: Data
  meta?: PageData
}

export type LoadingStatus = '' | 'loadingDefault' | 'loading' | 'no' | 'noDefault' | 'errorDefault' | 'error'
