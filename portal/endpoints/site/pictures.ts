import type { Endpoints, Handler } from '../../core'
import { drawEmoji, drawPicture } from '../../pictures'
import { asBitmap } from '../../pictures/bitmap'

const picture: Handler = async ({ url, request }) =>
  asBitmap(drawPicture(url) ?? (await drawEmoji(url)) ?? new Response('Not found', { status: 404 }), request)

/**
 * Returns the mobile site's page with the panorama at `url`. It is not cached, because outside of frames the same URL
 * is a page of the app.
 */
const panorama: Handler = ({ url, query }) => {
  const page = drawPicture(new URL(`/pictures/panorama/${/(\d+)\.html/.exec(query.url ?? '')?.[1] ?? 1}.html`, url))!
  page.headers.set('cache-control', 'no-store')
  return page
}

export const pictures: Endpoints = {
  'GET /pictures/*': picture,
  'GET /static/*': picture,
  'GET /storage/*': picture,
  'GET /house/pano/detail': panorama,
}
