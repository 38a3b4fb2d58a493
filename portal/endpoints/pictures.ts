/*
 * Answers both picture paths with `drawPicture`, or with a 404 if it returns nothing.
 */
import type { Endpoints, Handler } from '../core'
import { drawPicture } from '../pictures'

const picture: Handler = ({ url }) => drawPicture(url) ?? new Response('Not found', { status: 404 })

export const pictures: Endpoints = { 'GET /pictures/*': picture, 'GET /static/*': picture }
