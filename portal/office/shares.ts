import { table } from '../core'

/** A share: of a page, by its address and title, or of a campaign, by its type and id. */
export interface Share {
  id: number
  /** 0 for a visitor. */
  user_id: number
  /** What the shared link carries as "spm". */
  page_code: string
  page_url?: string
  page_title?: string
  object_type?: string
  object_id?: number
}

export const shares = table<Share>('ShareLog')
