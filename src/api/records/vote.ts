import type { Flag, Numeric } from '../types'
import type { HouseRecord } from './house'
import type { Picture } from './parts'

/** The rules of a vote. The app only shows them; the server enforces them. */
export interface VoteConfig {
  /** The number of votes that a user may give. If it is 0, the rules on the page do not mention a limit. */
  vote_limit?: Numeric
  /** The period to which `vote_limit` applies: 0 for the whole vote, 1 for each day. */
  vote_limit_type?: Numeric
  /** 1 if a user may vote for the same candidate more than once. */
  vote_repeat?: Numeric
  /** The maximum number of votes that a candidate can receive in an hour. */
  voted_limit_hour?: Numeric
  /** The maximum number of votes that a candidate can receive in a day. */
  voted_limit_day?: Numeric
  /** 1 if each vote needs a captcha. */
  code_type?: Numeric
  /** "ip" if people can vote without logging in. */
  vote_auth_limit?: string
}

/** A vote: a contest between candidates of the same type. */
export interface VoteProjectRecord {
  id: number
  title: string
  thumb?: string
  description?: string
  awards?: string
  votes?: Numeric
  objects_count?: Numeric
  clicks?: Numeric
  begin_time?: string
  end_time?: string
  /** The type of the candidates: "houses", "communities", "advisers", "agents" or "agencies". */
  object_type?: string
  /** The word with which the vote names its candidates, such as "楼盘" (projects). */
  object_call?: string
  /** 1 if members can enter as candidates until the vote begins. */
  allow_enroll?: Flag
  rank_bg?: string
  rank_ad?: string
  rank_object_color?: string
  config?: VoteConfig
}

/** A candidate in a vote. */
export interface VoteObjectRecord {
  id: number
  title: string
  thumb?: string
  votes?: Numeric
  ranking?: Numeric
  clicks?: Numeric
  object_type?: string
  object_id?: number
  /** The project, community, user or agency that is the candidate. */
  object?: Pick<HouseRecord, 'id' | 'dj' | 'min_mj' | 'max_mj' | 'date_kp' | 'address'> & { avatar?: string }
  /** The number of votes that the user has given to this candidate. Despite the type, it can be greater than 1. */
  auth_voted?: Flag
  /** The candidate's description, as HTML. Lists of candidates contain neither this field nor those below. */
  content?: string
  tujis?: Picture[]
  video?: string
  project?: VoteProjectRecord
}
