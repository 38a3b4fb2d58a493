import { system } from '@/platform/system'
import { useGlobalStore } from '@/store'

export interface PictureBox {
  width: number
  height: number
}

/** Resolves to a picture's size in pixels. Unlike `media.imageInfo`, needs no CORS. */
export function measurePicture(src: string): Promise<PictureBox | undefined> {
  return new Promise((resolve) => {
    const picture = new Image()
    picture.onload = () => resolve({ width: picture.naturalWidth, height: picture.naturalHeight })
    picture.onerror = () => resolve(undefined)
    picture.src = src
  })
}

/** Returns the URL of the picture that the site shows for records without a picture; may be empty. */
export const defaultPicture = () => String(useGlobalStore().getGlobalControl['other.house_default_thumb'] || '')

/** Returns the URL of a resized copy of a picture. The copy fits a box of this size on a high-resolution screen. */
export function resizedPicture(src: string, { width, height }: PictureBox, watermark = false): string {
  const { getGlobalControl: control, getImageStyle: style } = useGlobalStore()
  const factor = Number(control['control_m.control_m_image_num']) || system.info.pixelRatio
  const resize = (style.imageResizeParam ?? '')
    .replaceAll('{width}', String(Math.round(width * factor)))
    .replaceAll('{height}', String(Math.round(height * factor)))
  if (!watermark || !style.imageWatermarkParam) return src + resize
  return src + resize + (style.filesystemDriver === 'oss' ? '/' : '|') + style.imageWatermarkParam
}

/** Like `resizedPicture`, but returns data URLs and URLs with a query unchanged, because resizing would break them. */
export function imageSrc(src: string, box: PictureBox, watermark = false): string {
  if (src.startsWith('data:image') || src.includes('?') || !box.width || !box.height) return src
  // A watermark would break the animation of a GIF.
  return resizedPicture(src, box, watermark && !src.includes('.gif'))
}
