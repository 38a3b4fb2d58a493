import type { Id } from '@/api'
import type { PushResourceRecord } from '@/api/records/site'

/** A picture, a live stream, a panorama or a video. */
export interface MediaItem extends PushResourceRecord {
  image_url?: string
  href?: string
  /** A picture's album, and its id there. */
  type?: string
  object_id?: Id
  /** A panorama's name. */
  name?: string
  video_url?: string
  /** Embed code of a video hosted elsewhere. */
  code?: string
}

export interface Media {
  picArray?: readonly MediaItem[]
  live?: readonly MediaItem[]
  pano?: MediaItem
  panoArray?: readonly MediaItem[]
  video?: MediaItem
  videoArray?: readonly MediaItem[]
}

/** The kinds of slide in their order, with the names of their tabs. */
const KINDS = { live: '直播', pano: 'VR', video: '视频', pic: '图片' }

type SlideKind = keyof typeof KINDS
export type Slide = MediaItem & { swiper_type: SlideKind }

export function slidesOf({ picArray, live = [], pano, panoArray = [], video, videoArray = [] }: Media): Slide[] {
  const as = (swiper_type: SlideKind, items: readonly MediaItem[]) => items.map((item) => ({ ...item, swiper_type }))
  return [
    ...as('live', live),
    ...as('pano', pano?.url ? [pano, ...panoArray] : panoArray),
    ...as('video', video?.url || video?.code ? [video, ...videoArray] : videoArray),
    ...as('pic', picArray ?? []),
  ]
}

/** Returns a tab for each kind with the index of its first slide, or no tabs if there are only pictures. */
export function tabsOf(slides: Slide[]) {
  if (slides.every((slide) => slide.swiper_type === 'pic')) return []
  return Object.entries(KINDS)
    .map(([id, name]) => ({ id, name, first: slides.findIndex((slide) => slide.swiper_type === id) }))
    .filter((tab) => tab.first >= 0)
}
