import type { Numeric } from '../types'
import type { CommunityRecord } from './community'
import type { Located, Picture } from './parts'

export type MatchedCommunity = Pick<CommunityRecord, 'id' | 'title' | 'dj' | 'sales_on_count' | 'rents_on_count'>

export interface SchoolRecord extends Located {
  id: number
  title: string
  thumb?: string
  /** The type of the school, such as "小学" (primary school). */
  school_type_title?: string
  /** Who runs the school, such as "公立" (public). */
  leibie_title?: string
  /** The rank of the school, such as "市重点" (key school of the city). */
  jibie_title?: string
  /** The number of communities near the school. */
  community_count?: number
  /** The number of new-home projects near the school. */
  house_count?: number
  tujis?: Picture[]
  clicks?: number
  /** The description of the school, as HTML. */
  content?: string

  /** The communities whose children go to this school. */
  communities?: MatchedCommunity[]
  /** The lowest price of a home near the school, in 万 (10,000 yuan). */
  min_zj?: Numeric
  /** The lowest price per ㎡ near the school, in yuan. */
  min_dj?: Numeric
  /** The highest price per ㎡ near the school, in yuan. */
  max_dj?: Numeric
  /** The number of resale listings near the school. */
  sale_count?: number
  /** The number of rental listings near the school. */
  rent_count?: number
}
