import type { Endpoints, Handler } from '../../core'
import { drawPicture } from '../../pictures'
import { asBitmap } from '../../pictures/bitmap'

const picture: Handler = ({ url, request }) =>
  asBitmap(drawPicture(url) ?? new Response('Not found', { status: 404 }), request)

export const pictures: Endpoints = { 'GET /pictures/*': picture, 'GET /static/*': picture }
