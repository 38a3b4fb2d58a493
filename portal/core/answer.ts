interface PageMeta {
  current_page: number
  last_page: number
  per_page: number
  total: number
  from: number | null
}

/** The envelope of every API answer. It travels with HTTP 200, refusals too. */
export interface Envelope<Data = unknown> {
  status: 'success' | 'error'
  code: number
  message: unknown
  data: Data
  meta?: PageMeta
  /** Only the map search has it: the communities in which the listings of `data` stand. */
  communities?: unknown[]
}

/** A record as the portal sends it: any field that may be missing can be null instead. */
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

/** A success with a message or paging meta. A handler that has only data just returns the data. */
export const reply = (parts: Partial<Omit<Envelope, 'status' | 'code'>>) =>
  new Reply({ status: 'success', code: 0, message: '操作成功', data: [], ...parts })

export class Refusal extends Error {
  constructor(readonly envelope: Envelope) {
    super(String(envelope.message))
  }
}

/** Ends the request with an error. The app shows the values of `data`, so the reason stands there too. */
export function refuse(message: string, code: number = codes.refused, data: unknown = { message }): never {
  throw new Refusal({ status: 'error', code, message, data })
}

/** Refuses for that reason, if there is one. */
export const refuseFor = (reason?: string) => void (reason && refuse(reason))
