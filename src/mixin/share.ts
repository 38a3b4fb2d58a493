import { reactive } from 'vue'
import { usePage } from '@/runtime'
import type { Shareable } from '@/utils'

/** The texts that a share of a page carries. */
export interface ShareData {
  title?: string
  desc?: string
  thumb?: string
}

export interface ShareState extends Shareable {
  shareData: ShareData
}

export const shareFields = (): ShareState => ({ host: usePage(), shareData: {}, shareSpm: '' })

/** Gives a page or a share sheet the state that `setShareMessage` and `setShareMessageAsync` work on. */
export const shareMixin = (own?: Pick<Shareable, 'invites'>): ShareState => reactive({ ...shareFields(), ...own })
