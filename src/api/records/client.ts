import type { Id, Numeric } from '../types'
import type { Picture } from './parts'
import type { PersonRecord } from './person'

/** Who a client is, as a collection and each of its clients tell it. */
export interface ClientPerson {
  id: Id
  client_name?: string
  /** The server may mask its middle digits. */
  client_phone?: string
  client_avatar?: string | null
  /** A reminder is due. */
  warn?: boolean | number | null
  /** The client's own account, if there is one. */
  user?: PersonRecord | null
  last_visit_time?: string | null
  last_revisit_time?: string | null
}

/** A row of the client book: the clients that the server has folded into one. */
export interface ClientCollectionRecord extends ClientPerson {
  num?: Numeric
}

export interface ClientRecord extends ClientPerson {
  owner_id?: Id
  /** What the client is interested in: "houses", "sales", "rents" or "users" (a shop). */
  object_type?: string
  object_id?: Id
  object_title?: string
  /** The client's tracks are kept under it. */
  intention_id?: Id | null
  intention?: { first_source?: string; lastAction?: Pick<ClientActionRecord, 'action' | 'title'> | null } | null
  client_status_title?: string
  revisit_status_title?: string
  notice?: string
  dispatch_time?: string
}

interface Dated {
  id: Id
  action_at?: string | null
  created_at?: string
}

/** A follow-up. With `date_next` it is a reminder too. */
export interface RevisitRecord extends Dated {
  method_title?: string
  status_title?: string
  client_status_title?: string
  content?: string
  date_next?: string | null
  content_next?: string | null
  /** The terms of a deal: ㎡, yuan for each, 万 yuan for all. */
  deal_time?: string | null
  room_no?: string | null
  mj?: Numeric | null
  dj?: Numeric | null
  zj?: Numeric | null
  pay_method_title?: string
  is_married?: Numeric | null
  /** The papers for a mortgage. */
  id_card?: Picture[] | null
  income_proof?: string | null
  job_proof?: string | null
  marriage?: Picture[] | null
  household?: Picture[] | null
}

/** A track: what a client did, and on the page of which record. */
export interface ClientActionRecord extends Dated {
  title?: string
  action?: string
  client_name?: string
  client_phone?: string
  source?: string
  /** Who was consulted, if anybody. */
  target_id?: Id | null
  target?: PersonRecord | null
}

/** A client, a track or a follow-up, by the counter that it stands behind. */
export type ClientReportRow = ClientRecord & ClientActionRecord & RevisitRecord

/** One counter of the daily report. */
export interface ClientDailyReportRecord {
  key: string
  count?: Numeric
  list?: ClientReportRow[] | null
}

export interface ClientChartPointRecord {
  time: string
  value: Numeric
}

/** Per question of the site, the answer under its key and the answer's text under key + "_title". */
export type ClientDemandRecord = Record<string, unknown>
