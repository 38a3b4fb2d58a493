import type { Flag, Id, Numeric } from '../types'
import type { Picture } from './parts'
import type { PersonRecord } from './person'

/** The data about a client that both the client list and the client's own page contain. */
export interface ClientPerson {
  id: Id
  client_name?: string
  /** The client's phone number. The server may mask its middle digits. */
  client_phone?: string
  client_avatar?: string
  /** Whether a reminder to contact this client is due now. */
  warn?: Flag
  /** The client's user account on the portal. Missing if the client has no account. */
  user?: PersonRecord
  last_visit_time?: string
  last_revisit_time?: string
}

/** A row of the client list. The row groups the client records with the same phone number. */
export interface ClientCollectionRecord extends ClientPerson {
  /** The number of client records in this row. */
  num?: Numeric
}

export interface ClientRecord extends ClientPerson {
  owner_id?: Id
  /** What interests the client: "houses", "sales", "rents", or "users" (the public page of a broker or a company). */
  object_type?: string
  object_id?: Id
  object_title?: string
  /**
   * The id with which the app requests the client's history on the portal, such as the listings that they have viewed.
   */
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

/** A follow-up: a note about a contact with a client. It can also plan the next contact, for the date `date_next`. */
export interface RevisitRecord extends Dated {
  method_title?: string
  status_title?: string
  client_status_title?: string
  content?: string
  date_next?: string
  content_next?: string
  /** The date on which the client bought a home. Only notes about a purchase have this field and those below. */
  deal_time?: string
  room_no?: string
  /** The floor area of the bought home, in ㎡. */
  mj?: Numeric
  /** The price of the home, in yuan per ㎡. */
  dj?: Numeric
  /** The total price of the home, in 万 (10,000 yuan). */
  zj?: Numeric
  pay_method_title?: string
  is_married?: Numeric
  /** Pictures of the client's identity card. This field and those below are documents for a mortgage. */
  id_card?: Picture[]
  income_proof?: string
  job_proof?: string
  marriage?: Picture[]
  household?: Picture[]
}

/** Something that a client has done on the portal, such as viewing a listing. */
export interface ClientActionRecord extends Dated {
  title?: string
  action?: string
  client_name?: string
  client_phone?: string
  source?: string
  /** The user id of the broker or adviser whom the client has called or messaged. Empty after any other action. */
  target_id?: Id
  target?: PersonRecord
}

/** A row in one of the lists of the daily client report. Each list only uses some of these fields. */
export type ClientReportRow = ClientRecord & ClientActionRecord & RevisitRecord

/** One figure of the daily client report, such as the number of new clients, with a list of the counted records. */
export interface ClientDailyReportRecord {
  key: string
  count?: Numeric
  list?: ClientReportRow[]
}

export interface ClientChartPointRecord {
  time: string
  value: Numeric
}

/** The home that a client is looking for. The site's staff define the fields, such as `budget`. */
export type ClientDemandRecord = Record<string, unknown>
