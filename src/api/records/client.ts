import type { Id, Numeric } from '../types'
import type { Picture } from './parts'
import type { PersonRecord } from './person'

/** Who a client is, as a collection and each of its clients tell it. */
export interface ClientPerson {
  id: Id
  client_name?: string
  /** The server may mask its middle digits. */
  client_phone?: string
  client_avatar?: string
  /** A reminder is due. */
  warn?: boolean | number
  /** The client's own account, if there is one. */
  user?: PersonRecord
  last_visit_time?: string
  last_revisit_time?: string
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
  intention_id?: Id
  intention?: { first_source?: string; lastAction?: Pick<ClientActionRecord, 'action' | 'title'> }
  client_status_title?: string
  revisit_status_title?: string
  notice?: string
  dispatch_time?: string
}

interface Dated {
  id: Id
  action_at?: string
  created_at?: string
}

/** A follow-up. With `date_next` it is a reminder too. */
export interface RevisitRecord extends Dated {
  method_title?: string
  status_title?: string
  client_status_title?: string
  content?: string
  date_next?: string
  content_next?: string
  /** The terms of a deal: ㎡, yuan for each, 万 yuan for all. */
  deal_time?: string
  room_no?: string
  mj?: Numeric
  dj?: Numeric
  zj?: Numeric
  pay_method_title?: string
  is_married?: Numeric
  /** The papers for a mortgage. */
  id_card?: Picture[]
  income_proof?: string
  job_proof?: string
  marriage?: Picture[]
  household?: Picture[]
}

/** A track: what a client did, and on the page of which record. */
export interface ClientActionRecord extends Dated {
  title?: string
  action?: string
  client_name?: string
  client_phone?: string
  source?: string
  /** Who was consulted, if anybody. */
  target_id?: Id
  target?: PersonRecord
}

/** A client, a track or a follow-up, by the counter that it stands behind. */
export type ClientReportRow = ClientRecord & ClientActionRecord & RevisitRecord

/** One counter of the daily report. */
export interface ClientDailyReportRecord {
  key: string
  count?: Numeric
  list?: ClientReportRow[]
}

export interface ClientChartPointRecord {
  time: string
  value: Numeric
}

/** Per question of the site, the answer under its key and the answer's text under key + "_title". */
export type ClientDemandRecord = Record<string, unknown>
