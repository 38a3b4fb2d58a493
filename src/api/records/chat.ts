import type { PersonRecord } from './person'

/** The portal's data about the user's chat partner. */
export interface PeerRecord extends Partial<PersonRecord> {
  /** The key of the chat partner's account type, such as "member" or "agent" (a broker). */
  account_type?: string
  account_type_title?: string
  service_num?: number
  wechat_account?: string
  card_qr_code?: string
}

/** Something that the user's chat partner has done on the portal, such as viewing a listing. */
export interface PeerTrackRecord {
  id: number
  title?: string
  action_at?: string
  /** "view" (opened a page), "enroll" (signed up for an offer), "im" (opened a chat) or "call" (made a phone call). */
  action_type?: string
  object_type?: string
  /** The app that the chat partner has used, such as "微信小程序" (WeChat mini program). */
  source?: string
  /** The title of the page that the chat partner has opened, or of the offer for which they have signed up. */
  action?: string
}
