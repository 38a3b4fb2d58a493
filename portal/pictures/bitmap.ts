import sharp from 'sharp'

/** How many bitmaps are kept for the next who asks. */
const KEPT = 2000

const bitmaps = new Map<string, Promise<Buffer>>()

function bitmapOf(svg: string): Promise<Buffer> {
  if (bitmaps.size >= KEPT) bitmaps.clear()
  if (!bitmaps.has(svg)) bitmaps.set(svg, sharp(Buffer.from(svg)).png({ compressionLevel: 3 }).toBuffer())
  return bitmaps.get(svg)!
}

/**
 * Gives a browser a drawing as a bitmap, as a real portal gives it photos: those it decodes beside the app, while it
 * lays out every SVG on the app's own thread. A drawing with words stays as it is, because only the browser is sure to
 * have a Chinese font.
 */
export async function asBitmap(picture: Response, request: Request): Promise<Response> {
  const isDrawing = picture.headers.get('Content-Type')?.startsWith('image/svg')
  if (!isDrawing || !request.headers.get('Accept')?.startsWith('image/')) return picture

  const svg = await picture.clone().text()
  if (svg.includes('<text')) return picture
  const headers = { ...Object.fromEntries(picture.headers), 'content-type': 'image/png' }
  return new Response(new Uint8Array(await bitmapOf(svg)), { headers })
}
