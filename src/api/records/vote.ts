import type { Flag, Numeric } from '../types'
import type { HouseRecord } from './house'
import type { Picture } from './parts'

/** The rules of a voting contest. The server enforces them, and the app shows them to the user. */
export interface VoteConfig {
  /** The number of votes that each user can give. */
  vote_limit?: Numeric
  /** The period for which `vote_limit` applies: 0 for the whole contest, 1 for each day. */
  vote_limit_type?: Numeric
  /** 1 if a user can give several votes to the same candidate. */
  vote_repeat?: Numeric
  /** The maximum number of votes that each candidate can receive in an hour. 0 means that there is no maximum. */
  voted_limit_hour?: Numeric
  /** The maximum number of votes that each candidate can receive in a day. 0 means that there is no maximum. */
  voted_limit_day?: Numeric
  /** 1 if users have to solve a captcha each time they vote. The field's name is misleading. */
  code_type?: Numeric
  /** "ip" if users can vote without logging in. With any other value, they have to log in. */
  vote_auth_limit?: string
}

/** A contest in which users vote for projects, communities or people. */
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
  /**
   * The type of the candidates: "houses" (new-home projects), "communities", "advisers", "agents" (brokers) or
   * "agencies".
   */
  object_type?: string
  /** The word for the candidates on the pages of this contest, such as "楼盘" (projects). */
  object_call?: string
  /** 1 if members can enter the contest as candidates. This is only possible until the contest begins. */
  allow_enroll?: Flag
  rank_bg?: string
  rank_ad?: string
  rank_object_color?: string
  config?: VoteConfig
}

/** A candidate in a voting contest. Lists of candidates lack the fields `content`, `tujis`, `video` and `project`. */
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
  /** The number of votes that the logged-in user has given to this candidate. */
  auth_voted?: Numeric

  /**
   * A description as HTML. Show it with `<tovrel by-anybody>`, because any member may have written it. This component
   * then leaves out frames, buttons and forms.
   */
  content?: string
  /** Some servers send an empty text instead of an empty list. */
  tujis?: Picture[]
  video?: string
  project?: VoteProjectRecord
}
