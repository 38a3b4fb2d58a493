import { cleanHtml } from '@/utils/html'

async function toFile(src: string): Promise<File> {
  const blob = await (await fetch(src)).blob()
  return new File([blob], `图片.${blob.type.replace('image/', '')}`, { type: blob.type })
}

/**
 * Removes the pictures with a data URL from pasted markup, and returns them as files. They must be uploaded like selected
 * ones, because a photo may contain the place where it was taken.
 */
export function takePictures(pasted: string): { markup: string; pictures: Promise<File>[] } {
  const { body } = new DOMParser().parseFromString(cleanHtml(pasted), 'text/html')
  const found = [...body.querySelectorAll<HTMLImageElement>('img[src^="data:" i]')]
  for (const picture of found) picture.remove()
  // Web pages use tiny GIF and SVG pictures as placeholders. Leave them out.
  const photos = found.filter(({ src }) => !/^data:image\/(gif|svg)/i.test(src))
  return { markup: body.innerHTML, pictures: photos.map(({ src }) => toFile(src)) }
}
