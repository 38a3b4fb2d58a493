import sharp from 'sharp'

/** The maximum number of cached bitmaps. */
const KEPT = 2000

const bitmaps = new Map<string, Promise<Buffer>>()

function bitmapOf(svg: string): Promise<Buffer> {
  if (bitmaps.size >= KEPT) bitmaps.clear()
  if (!bitmaps.has(svg)) bitmaps.set(svg, sharp(Buffer.from(svg)).png({ compressionLevel: 3 }).toBuffer())
  return bitmaps.get(svg)!
}

/**
 * Converts a drawing to a bitmap for browsers. A real portal has photos, which a browser decodes in the background, but
 * it renders every SVG on the main thread. Drawings with text stay SVG, because only the browser is sure to have a
 * Chinese font.
 */
export async function asBitmap(picture: Response, request: Request): Promise<Response> {
  const isDrawing = picture.headers.get('Content-Type')?.startsWith('image/svg')
  if (!isDrawing || !request.headers.get('Accept')?.startsWith('image/')) return picture

  const svg = await picture.clone().text()
  if (svg.includes('<text')) return picture
  const headers = { ...Object.fromEntries(picture.headers), 'content-type': 'image/png' }
  return new Response(new Uint8Array(await bitmapOf(svg)), { headers })
}
