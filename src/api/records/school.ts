import type { Located } from './parts'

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
}
