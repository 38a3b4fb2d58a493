import type { Numeric } from '@/api'

export interface PriceFact {
  title?: string
  value?: Numeric
  unit?: string
}

/** The content of a poster for a listing or a shop. */
export interface PosterParams {
  title?: string
  address?: string
  /** The price line of the layout "type1". */
  price?: string
  /** The price card of the layout "type2": at most three facts. */
  priceData?: PriceFact[]
  /** The pictures that the user may choose from, beside the avatar. */
  tujis?: { thumb?: string }[]
  /** The theme colour. */
  background?: string
  avatar?: string
  name?: string
  phone?: string
  company?: string
  /** The URL of the picture with the QR code. */
  qr_code?: string
}

export type PosterType = 'type1' | 'type2'
