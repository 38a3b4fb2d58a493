import { reactive } from 'vue'
import { usePage } from '@/runtime'
import type { Shareable } from '@/utils'

/** The texts of a shared page. */
export interface ShareData {
  title?: string
  desc?: string
  thumb?: string
}

export interface ShareState extends Shareable {
  shareData: ShareData
}

export const shareFields = (): ShareState => ({ host: usePage(), shareData: {}, shareSpm: '' })

/** The share state of a page or a share sheet, with `setShareMessage` and `setShareMessageAsync`. */
export const shareMixin = (own?: Pick<Shareable, 'invites'>): ShareState => reactive({ ...shareFields(), ...own })
