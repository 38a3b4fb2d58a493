import type { Id } from '../types'

/** A photo, a video, a panorama or a live stream in the album of a new-home project or a residential community. */
export interface AlbumItemRecord {
  id: Id
  /**
   * For a photo, this is the key of its category, from the server. For a video, a panorama or a live stream, the app
   * sets "video", "pano" or "live".
   */
  type?: string
  title?: string
  /** The URL of the photo, or of the preview picture of a video or a panorama. If empty, use `image_url`. */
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
