import type { Id } from '../types'

/** A photo, a video, a panorama or a live stream of a project or a community. */
export interface AlbumItemRecord {
  id: Id
  /** A photo's type, the key of its count. The album gives the others "video", "pano" and "live". */
  type?: string
  title?: string
  /** Stands before `image_url`. */
  thumb?: string
  image_url?: string
  /** A video has its address, or the embed code of an outside player. */
  video_url?: string
  code?: string
  description?: string
  /** A panorama's address and name. */
  url?: string
  name?: string
}
