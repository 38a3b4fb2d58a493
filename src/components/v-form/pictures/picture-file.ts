import { media } from '@/platform/media'

/** Converts the content of a canvas to a picture file. */
export async function canvasFile(canvas: HTMLCanvasElement, extension: 'png' | 'jpg', quality = 1): Promise<File> {
  const type = extension === 'jpg' ? 'image/jpeg' : 'image/png'
  const blob = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, type, quality))
  if (!blob) throw new Error('The canvas could not be exported')
  return new File([blob], `picture.${extension}`, { type })
}

/** Downloads a picture and converts it to a PNG file of the same size. */
export async function fetchAsPng(src: string): Promise<File> {
  const info = await media.imageInfo(src)
  if (info.path === undefined) throw new Error(info.errMsg)
  const canvas = Object.assign(document.createElement('canvas'), { width: info.width, height: info.height })
  canvas.getContext('2d')?.drawImage(info.element, 0, 0)
  return canvasFile(canvas, 'png')
}
