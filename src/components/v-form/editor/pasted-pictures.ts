import { cleanHtml } from '@/utils/html'

/**
 * Loads a pasted picture. If this fails, the file is empty, and the upload shows an error. Resolves to undefined for GIF
 * and SVG pictures, because web pages use tiny ones as placeholders.
 */
async function toFile(src: string): Promise<File | undefined> {
  const data = await fetch(src)
    .then((response) => response.blob())
    .catch(() => new Blob())
  if (/^image\/(gif|svg)/.test(data.type)) return undefined
  return new File([data], `图片${data.type.replace('image/', '.')}`, { type: data.type })
}

/**
 * Removes everything unsafe from pasted markup. Also removes the pictures that are not on a web server, and returns them
 * as files. They must be uploaded like selected ones, because a photo may contain the place where it was taken.
 */
export function takePictures(pasted: string): { markup: string; pictures: Promise<File | undefined>[] } {
  const { body } = new DOMParser().parseFromString(pasted, 'text/html')
  // iPhones paste photos with the address "blob:…".
  const found = [...body.querySelectorAll('img')].filter(({ src }) => /^(data:image\/|blob:)/i.test(src))
  for (const picture of found) picture.remove()
  return { markup: cleanHtml(body.innerHTML), pictures: found.map(({ src }) => toFile(src)) }
}
