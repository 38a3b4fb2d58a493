import { cleanHtml } from '@/utils/html'

/** Returns the picture in a data URL. If its data is damaged, the file is empty, and the upload shows an error. */
async function toFile(src: string): Promise<File> {
  const [type = ''] = src.slice('data:'.length).split(/[;,]/)
  const data = await fetch(src)
    .then((response) => response.blob())
    .catch(() => '')
  return new File([data], `图片.${type.replace('image/', '')}`, { type })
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
