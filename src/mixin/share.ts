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

/**
 * Creates the state for sharing the page that contains the calling component. This page becomes the state's `host`.
 * `setShareMessage` and `shareQrcode` create the link from the state.
 */
export const shareMixin = (own?: Pick<Shareable, 'invites'>): ShareState => reactive({ ...shareFields(), ...own })
