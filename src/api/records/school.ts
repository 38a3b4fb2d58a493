import type { Numeric } from '../types'
import type { CommunityRecord } from './community'
import type { Described, Located, Picture } from './parts'

export type MatchedCommunity = Pick<CommunityRecord, 'id' | 'title' | 'dj' | 'sales_on_count' | 'rents_on_count'>

export interface SchoolRecord extends Described, Located {
  /** The type of the school, such as "小学" (primary school). */
  school_type_title?: string
  /** Who runs the school, such as "公立" (the state). */
  leibie_title?: string
  /** The rank of the school, such as "市重点" (key school of the city). */
  jibie_title?: string
  /** The number of residential communities near the school. */
  community_count?: number
  /** The number of new-home projects near the school. */
  house_count?: number
  tujis?: Picture[]

  /** The residential communities whose children go to this school. */
  communities?: MatchedCommunity[]
  /** The price of the cheapest home near the school, in 万 (10,000 yuan). */
  min_zj?: Numeric
  /** The lowest home price per ㎡ near the school, in yuan. */
  min_dj?: Numeric
  /** The highest home price per ㎡ near the school, in yuan. */
  max_dj?: Numeric
  /** The number of homes for sale near the school. */
  sale_count?: number
  /** The number of homes to let near the school. */
  rent_count?: number
}
