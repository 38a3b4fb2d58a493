/** A number from the server, which sends some numbers as strings. */
export type Numeric = number | string
export type Id = number | string
/** A yes-or-no value from the server. Read it with `isOn`, because the string "0" means no, but is truthy. */
export type Flag = Numeric | boolean

/** The parameters of a request. A GET request sends them in the URL, a POST in its body. */
export type Params = Record<string, unknown>

/** A record from the server without declared fields. Used where the app has no type for the record. */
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
