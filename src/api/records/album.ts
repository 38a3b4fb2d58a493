import type { Id } from '../types'

/** A photo, a video, a panorama or a live stream in the album of a new-home project or a residential community. */
export interface AlbumItemRecord {
  id: Id
  /**
   * The key of a photo's category in the album. If the item is not a photo, the app sets "video", "pano" (a panorama)
   * or "live".
   */
  type?: string
  title?: string
  /** The URL of the photo. For a video or a panorama, the URL of its preview picture. If empty, use `image_url`. */
  thumb?: string
  image_url?: string
  /** The URL of the video file. A video that is on another website has a `code` instead. */
  video_url?: string
  /** The HTML code that embeds a video from another website. The app opens the first URL in this code. */
  code?: string
  description?: string
  /** The URL of a panorama, a picture in which the user can look around. */
  url?: string
  /** The title of a panorama. */
  name?: string
}
