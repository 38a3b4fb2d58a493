import type { PersonRecord } from './person'

/** The portal's data about the person with whom the user chats. */
export interface PeerRecord extends Partial<PersonRecord> {
  /** The key of the person's account type, such as "member" or "agent". */
  account_type?: string
  account_type_title?: string
  service_num?: number
  wechat_account?: string
  card_qr_code?: string
}

/** Something that a chat partner has done on the site, such as viewing a listing. */
export interface PeerTrackRecord {
  id: number
  title?: string
  action_at?: string
  /** The type of the action: "view", "enroll", "im" (opened a chat) or "call". */
  action_type?: string
  object_type?: string
  /** The app in which the action happened, such as "微信小程序" (WeChat mini program). */
  source?: string
  /** The title of the page that was viewed, or of the offer in which the person enrolled. */
  action?: string
}
