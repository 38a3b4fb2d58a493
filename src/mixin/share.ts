import { reactive } from 'vue'
import { usePage } from '@/runtime'
import type { Shareable } from '@/utils'

/** The title, description and picture with which a shared link is shown. */
export interface ShareData {
  title?: string
  desc?: string
  thumb?: string
}

export interface ShareState extends Shareable {
  shareData: ShareData
}

export const shareFields = (): ShareState => ({ host: usePage(), shareData: {}, shareSpm: '' })

/** Creates the state of a page that the user can share. */
export const shareMixin = (own?: Pick<Shareable, 'invites'>): ShareState => reactive({ ...shareFields(), ...own })
