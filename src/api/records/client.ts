import type { Id, Numeric } from '../types'
import type { Picture } from './parts'
import type { PersonRecord } from './person'

/** The fields that a client and a row of the client list have in common. */
export interface ClientPerson {
  id: Id
  client_name?: string
  /** The client's phone number. The server may mask its middle digits. */
  client_phone?: string
  client_avatar?: string
  /** Whether a reminder to contact the client is due. */
  warn?: boolean | number
  /** The client's user account on the portal, if they have one. */
  user?: PersonRecord
  last_visit_time?: string
  last_revisit_time?: string
}

/** A row of the client list. It groups all client records with the same phone number; `num` says how many. */
export interface ClientCollectionRecord extends ClientPerson {
  num?: Numeric
}

export interface ClientRecord extends ClientPerson {
  owner_id?: Id
  /** The type of the record in which the client is interested: "houses", "sales", "rents" or "users" (a shop). */
  object_type?: string
  object_id?: Id
  object_title?: string
  /** The id with which the app requests the client's actions on the site, such as viewed listings. */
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

/** A follow-up: a note about a contact with a client. If it has a `date_next`, it is also a reminder. */
export interface RevisitRecord extends Dated {
  method_title?: string
  status_title?: string
  client_status_title?: string
  content?: string
  date_next?: string
  content_next?: string
  /** The date on which the client bought a home. Only a follow-up about a purchase has this field and those below. */
  deal_time?: string
  room_no?: string
  /** The area of the home in ㎡. */
  mj?: Numeric
  /** The price in yuan per ㎡. */
  dj?: Numeric
  /** The total price in 万 (10,000 yuan). */
  zj?: Numeric
  pay_method_title?: string
  is_married?: Numeric
  /** Pictures of the client's identity card. This and the next four fields are the documents for a mortgage. */
  id_card?: Picture[]
  income_proof?: string
  job_proof?: string
  marriage?: Picture[]
  household?: Picture[]
}

/** Something that a client has done on the site, such as viewing a listing. */
export interface ClientActionRecord extends Dated {
  title?: string
  action?: string
  client_name?: string
  client_phone?: string
  source?: string
  /**
   * The id of the broker or adviser whom the client has called or messaged. Empty if the client has only viewed a page,
   * for example.
   */
  target_id?: Id
  target?: PersonRecord
}

/**
 * A row of the daily client report: a client, a client's action on the site, or a follow-up. All rows of one counter
 * have the same type.
 */
export type ClientReportRow = ClientRecord & ClientActionRecord & RevisitRecord

/** A counter of the daily client report, such as the number of new clients. `list` contains the counted records. */
export interface ClientDailyReportRecord {
  key: string
  count?: Numeric
  list?: ClientReportRow[]
}

export interface ClientChartPointRecord {
  time: string
  value: Numeric
}

/**
 * What a client is looking for, as answers to questions that the site's operator defines. If a question has the key
 * `budget`, for example, `budget` contains the stored answer and `budget_title` the text to show.
 */
export type ClientDemandRecord = Record<string, unknown>
