import type { Flag, Numeric } from '../types'
import type { HouseRecord } from './house'
import type { Picture } from './parts'

/** The rules of a vote. The server enforces them; the app only states them. */
export interface VoteConfig {
  /** The votes of each user; 0 states no limit. */
  vote_limit?: Numeric
  /** 0: for the whole vote; 1: for each day. */
  vote_limit_type?: Numeric
  /** 1: the same candidate may be voted for again. */
  vote_repeat?: Numeric
  /** The most that one candidate may receive. */
  voted_limit_hour?: Numeric
  voted_limit_day?: Numeric
  /** 1: every vote needs a captcha. */
  code_type?: Numeric
  /** "ip": visitors may vote too. */
  vote_auth_limit?: string
}

/** A contest among candidates of one kind. */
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
  /** "houses", "communities", "advisers", "agents" or "agencies". */
  object_type?: string
  /** Its own word for the candidates. */
  object_call?: string
  /** 1: members may enrol until it begins. */
  allow_enroll?: Flag
  rank_bg?: string
  rank_ad?: string
  rank_object_color?: string
  config?: VoteConfig
}

/** A candidate. */
export interface VoteObjectRecord {
  id: number
  title: string
  thumb?: string
  votes?: Numeric
  ranking?: Numeric
  clicks?: Numeric
  object_type?: string
  object_id?: number
  /** The project, community, user or agency that it stands for. */
  object?: Pick<HouseRecord, 'id' | 'dj' | 'min_mj' | 'max_mj' | 'date_kp' | 'address'> & { avatar?: string }
  /** The votes that the user has given it. */
  auth_voted?: Flag
  /** Rich text, written by whoever enrolled. This and the rest come only on its own page. */
  content?: string
  tujis?: Picture[]
  video?: string
  project?: VoteProjectRecord
}
