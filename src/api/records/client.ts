import type { Id, Numeric } from '../types'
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
  warn?: boolean | number
  /** The client's user account on the portal. Missing if the client has no account. */
  user?: PersonRecord
  last_visit_time?: string
  last_revisit_time?: string
}

/**
 * A row of the client list. If several client records have the same phone number, they share one row, and `num` is the
 * number of these records.
 */
export interface ClientCollectionRecord extends ClientPerson {
  num?: Numeric
}

export interface ClientRecord extends ClientPerson {
  owner_id?: Id
  /**
   * What the client is interested in: "houses" is a new-home project, "sales" a resale listing, "rents" a rental
   * listing, and "users" the shop of a broker or an adviser.
   */
  object_type?: string
  object_id?: Id
  object_title?: string
  /**
   * The id of the client's history on the portal. The app sends this id to request the history, for example to show
   * which listings the client has viewed.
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

/**
 * A follow-up: the note of a broker or an adviser about a contact with a client. It can also plan the next contact,
 * with a date (`date_next`) and a text (`content_next`).
 */
export interface RevisitRecord extends Dated {
  method_title?: string
  status_title?: string
  client_status_title?: string
  content?: string
  date_next?: string
  content_next?: string
  /**
   * The date on which the client bought a home, if this note about the client reports a purchase. Otherwise, this field
   * is missing, and so are the fields below, which contain the details of the purchase.
   */
  deal_time?: string
  room_no?: string
  /** The floor area of the home that the client bought, in ㎡. */
  mj?: Numeric
  /** The price that the client paid for the home, in yuan per ㎡. */
  dj?: Numeric
  /** The total price that the client paid for the home, in 万 (10,000 yuan). */
  zj?: Numeric
  pay_method_title?: string
  is_married?: Numeric
  /**
   * Pictures of the client's identity card. The client needs them to apply for a mortgage, together with the documents
   * in `income_proof`, `job_proof`, `marriage` and `household`.
   */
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
  /**
   * The user id of the broker or adviser whom the client has called or messaged. Empty if the client has done something
   * else, for example viewed a listing.
   */
  target_id?: Id
  target?: PersonRecord
}

/**
 * A row in one of the lists of the daily client report. Every row contains data about a client, such as their name. In
 * some lists, it also contains something that the client has done on the portal, or a follow-up (a note about a contact
 * with the client). This type is used for all lists, so it has the fields of all of them.
 */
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

/**
 * A description of the home that a client is looking for, as answers to questions. The site's operator defines these
 * questions. For a question with the key `budget`, for example, `budget` is the stored answer and `budget_title` its
 * text.
 */
export type ClientDemandRecord = Record<string, unknown>
