import type { Id } from '../types'

/** An item of a project's or a community's album: a photo, a video, a panorama or a live stream. */
export interface AlbumItemRecord {
  id: Id
  /** For a photo, the key of its category. For other items, the album page sets "video", "pano" or "live". */
  type?: string
  title?: string
  /** The URL of the picture. `image_url` is only used if this is empty. */
  thumb?: string
  image_url?: string
  /** The URL of a video file. A video on another website has an embed `code` instead. */
  video_url?: string
  /** The embed code of a video on another website. */
  code?: string
  description?: string
  /** The URL of a panorama. */
  url?: string
  /** The title of a panorama. */
  name?: string
}
