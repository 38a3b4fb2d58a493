interface PageMeta {
  current_page: number
  last_page: number
  per_page: number
  total: number
  from: number | null
}

/** The envelope of all API responses. Refusals are sent with HTTP 200, too. */
export interface Envelope<Data = unknown> {
  status: 'success' | 'error'
  code: number
  message: unknown
  data: Data
  meta?: PageMeta
  /** Only in the map search: the communities of the listings in `data`. */
  communities?: unknown[]
}

/** A record as sent by the portal. Optional fields can also be null. */
export type Sent<Data> = Data extends object
  ? { [Field in keyof Data]: undefined extends Data[Field] ? Sent<Data[Field]> | null : Sent<Data[Field]> }
  : Data

export const codes = {
  refused: 4000,
  tokenInvalid: 4010,
  tokenExpired: 4011,
  loginNeeded: 4015,
  noRecord: 4040,
  noEndpoint: 4041,
  invalidFields: 4220,
} as const

export class Reply {
  constructor(readonly envelope: Envelope) {}
}

/** Returns a success with a message or paging data. A handler without them can return its data directly. */
export const reply = (parts: Partial<Omit<Envelope, 'status' | 'code'>>) =>
  new Reply({ status: 'success', code: 0, message: '操作成功', data: [], ...parts })

export class Refusal extends Error {
  constructor(readonly envelope: Envelope) {
    super(String(envelope.message))
  }
}

/** Refuses the request by throwing. `data` contains the message, too, because the app shows the values of `data`. */
export function refuse(message: string, code: number = codes.refused, data: unknown = { message }): never {
  throw new Refusal({ status: 'error', code, message, data })
}

/** Refuses the request if there is a reason. */
export const refuseFor = (reason?: string) => void (reason && refuse(reason))
