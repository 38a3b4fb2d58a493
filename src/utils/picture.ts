import { system } from '@/platform/system'
import { useGlobalStore } from '@/store'

export interface PictureBox {
  width: number
  height: number
}

/** A picture's size in pixels; nothing when it cannot be loaded. Needs no consent of another site, as a canvas would. */
export function measurePicture(src: string): Promise<PictureBox | undefined> {
  return new Promise((resolve) => {
    const picture = new Image()
    picture.onload = () => resolve({ width: picture.naturalWidth, height: picture.naturalHeight })
    picture.onerror = () => resolve(undefined)
    picture.src = src
  })
}

/** The site's picture for a record that has none; may be empty. */
export const defaultPicture = () => String(useGlobalStore().getGlobalControl['other.house_default_thumb'] || '')

/** The address of the server's copy of a picture that is sharp in the box and no larger. */
export function resizedPicture(src: string, { width, height }: PictureBox, watermark = false): string {
  const { getGlobalControl: control, getImageStyle: style } = useGlobalStore()
  const factor = Number(control['control_m.control_m_image_num']) || system.info.pixelRatio
  const resize = (style.imageResizeParam ?? '')
    .replaceAll('{width}', String(Math.round(width * factor)))
    .replaceAll('{height}', String(Math.round(height * factor)))
  if (!watermark || !style.imageWatermarkParam) return src + resize
  return src + resize + (style.filesystemDriver === 'oss' ? '/' : '|') + style.imageWatermarkParam
}

/** Like `resizedPicture`, but leaves alone what a suffix would break: picture data, a query, an animation's frames. */
export function imageSrc(src: string, box: PictureBox, watermark = false): string {
  if (src.startsWith('data:image') || src.includes('?') || !box.width || !box.height) return src
  return resizedPicture(src, box, watermark && !src.includes('.gif'))
}
