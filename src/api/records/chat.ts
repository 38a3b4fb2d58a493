import type { PersonRecord } from './person'

/** The other side of a chat, as the portal knows them. */
export interface PeerRecord extends Partial<PersonRecord> {
  /** The key: "member", "agent" … */
  account_type?: string
  account_type_title?: string
  service_num?: number
  wechat_account?: string
  card_qr_code?: string
}

/** Something that a peer did on the site. */
export interface PeerTrackRecord {
  id: number
  title?: string
  action_at?: string
  /** "view", "enroll", "im" or "call". */
  action_type?: string
  object_type?: string
  /** Where it happened. */
  source?: string
  /** What was viewed or enrolled in. */
  action?: string
}
