import type { Endpoints, Handler } from '../../core'
import { drawEmoji, drawPicture } from '../../pictures'
import { asBitmap } from '../../pictures/bitmap'

const picture: Handler = async ({ url, request }) =>
  asBitmap(drawPicture(url) ?? (await drawEmoji(url)) ?? new Response('Not found', { status: 404 }), request)

/** The mobile site's page for the panorama at `url`. Outside a frame its address is the app's, so it is never kept. */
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
