import { system } from '@/platform/system'
import { useGlobalStore } from '@/store'

export interface PictureBox {
  width: number
  height: number
}

/**
 * Resolves to a picture's size in pixels, or to undefined if it cannot be loaded. Works without CORS, unlike a canvas.
 */
export function measurePicture(src: string): Promise<PictureBox | undefined> {
  return new Promise((resolve) => {
    const picture = new Image()
    picture.onload = () => resolve({ width: picture.naturalWidth, height: picture.naturalHeight })
    picture.onerror = () => resolve(undefined)
    picture.src = src
  })
}

/** Returns the site's picture for records without one; may be empty. */
export const defaultPicture = () => String(useGlobalStore().getGlobalControl['other.house_default_thumb'] || '')

/** Returns the URL of the server's copy of a picture, resized to the box and the screen's resolution. */
export function resizedPicture(src: string, { width, height }: PictureBox, watermark = false): string {
  const { getGlobalControl: control, getImageStyle: style } = useGlobalStore()
  const factor = Number(control['control_m.control_m_image_num']) || system.info.pixelRatio
  const resize = (style.imageResizeParam ?? '')
    .replaceAll('{width}', String(Math.round(width * factor)))
    .replaceAll('{height}', String(Math.round(height * factor)))
  if (!watermark || !style.imageWatermarkParam) return src + resize
  return src + resize + (style.filesystemDriver === 'oss' ? '/' : '|') + style.imageWatermarkParam
}

/** Like `resizedPicture`, but does not change data URLs, URLs with a query, and animations. */
export function imageSrc(src: string, box: PictureBox, watermark = false): string {
  if (src.startsWith('data:image') || src.includes('?') || !box.width || !box.height) return src
  return resizedPicture(src, box, watermark && !src.includes('.gif'))
}
