import type { Numeric } from '../types'
import type { CommunityRecord } from './community'
import type { Located, Picture } from './parts'

export type MatchedCommunity = Pick<CommunityRecord, 'id' | 'title' | 'dj' | 'sales_on_count' | 'rents_on_count'>

export interface SchoolRecord extends Located {
  id: number
  title: string
  thumb?: string
  /** Primary, middle …; how it is run; its grade. */
  school_type_title?: string
  leibie_title?: string
  jibie_title?: string
  /** How many communities and new-home projects lie near it. */
  community_count?: number
  house_count?: number
  tujis?: Picture[]
  clicks?: number
  /** Rich text. */
  content?: string

  /** The communities whose children go there. */
  communities?: MatchedCommunity[]
  /** Around it: the lowest total price in 万, the span of prices for a ㎡, and the listings on offer. */
  min_zj?: Numeric
  min_dj?: Numeric
  max_dj?: Numeric
  sale_count?: number
  rent_count?: number
}
