/** The pictures of the demo city. They are not files: each is generated from its number and always looks the same. */
import { readFileSync } from 'node:fs'
import { random, type Random } from '../core'
import { banner, button, greeting, poster, screenshot, slide, thumb, tile } from './adverts'
import { artwork } from './artwork'
import * as buildings from './buildings'
import { emojiPicture } from './emoji'
import { ranking } from './finding'
import { icon } from './icons'
import { checklist } from './market'
import { panoramaPage } from './panorama'
import { face, logo } from './people'
import { plan, room } from './rooms'
import { site, tall } from './site-plan'
import { type Drawing, toSvg } from './svg'
import { hum } from './voice'

type Painter = (dice: Random, number: number, query: URLSearchParams) => Drawing

/**
 * The keys are the kinds accepted in `/pictures/<kind>/`, so each export of `buildings` becomes a
 * path too. A key below the spread replaces a building of the same name. `satisfies` checks the
 * values but keeps the exact keys for `PictureKind`.
 */
const PAINTERS = {
  ...buildings,
  site,
  tall,
  room,
  plan,
  face,
  logo,
  banner,
  button,
  poster,
  greeting,
  slide,
  screenshot,
  ranking,
  thumb,
  checklist,
  tile,
} satisfies Record<string, Painter>

export type PictureKind = keyof typeof PAINTERS

/**
 * `hasOwn` keeps inherited names such as `constructor`, which the path pattern would let through,
 * from counting as kinds.
 */
const isKind = (name: string): name is PictureKind => Object.hasOwn(PAINTERS, name)

function paint(kind: PictureKind, number: number, query: URLSearchParams) {
  const painter: Painter = PAINTERS[kind]
  // The seed holds kind and number but not the query, so another title or size leaves the rolls as
  // they are.
  return painter(random(`${kind} ${number}`), number, query)
}

/**
 * 604800 seconds are seven days, so a client may show its cached copy that long after a drawing
 * has changed.
 */
const answer = (body: BodyInit, type: string) =>
  new Response(body, {
    headers: { 'Content-Type': type, 'Access-Control-Allow-Origin': '*', 'Cache-Control': 'public, max-age=604800' },
  })

const film = () => answer(new Uint8Array(readFileSync(new URL('tour.webm', import.meta.url))), 'video/webm')

/** Returns a drawing as a response, in the size of the query's `w` and `h`. */
export function answerDrawing(drawing: Drawing, query = new URLSearchParams()) {
  const side = (name: string) => {
    // A missing or unreadable value becomes NaN, which fails the comparison just as 0 and
    // negatives do. `300px` gives 300, and 9000 is capped at 4096.
    const asked = Number.parseInt(query.get(name) ?? '')
    return asked > 0 ? Math.min(asked, 4096) : undefined
  }
  return answer(toSvg(drawing, side('w'), side('h')), 'image/svg+xml; charset=utf-8')
}

/** Handles `/static/emoji/<file>`. Resolves to undefined for all other paths. */
export async function drawEmoji({ pathname }: URL): Promise<Response | undefined> {
  const file = /^\/static\/emoji\/(.+)$/.exec(pathname)?.[1]
  const png = file && (await emojiPicture(file))
  return png ? answer(new Uint8Array(png), 'image/png') : undefined
}

/** Handles `/pictures/<kind>/<name>` and `/static/images/<name>`. Returns undefined for all other paths. */
export function drawPicture({ pathname, searchParams: query }: URL): Response | undefined {
  const ifDrawn = (drawing?: Drawing) => drawing && answerDrawing(drawing, query)
  // The path keeps its spaces encoded, so `gradual_change%20_bg.png` must be decoded before it can
  // match. The extension is required but ignored.
  const fixed = /^\/static\/images\/([\w -]+)\.\w+$/.exec(pathname.replaceAll('%20', ' '))?.[1]
  if (fixed === 'sample_video') return film()
  if (fixed) return ifDrawn(artwork(fixed))
  // The number is fixed at 11, which is odd, so `face` draws a woman for each avatar path without
  // `company`.
  if (pathname.startsWith('/storage/images/avatar/'))
    return ifDrawn(paint(pathname.includes('company') ? 'logo' : 'face', 11, query))

  const [, kind = '', name = ''] = /^\/pictures\/(\w+)\/([\w-]+)\.\w+$/.exec(pathname) ?? []
  // `room` and `plan` use the number's remainder as an index, so it must not be negative: `-7`
  // becomes 7 and `abc` becomes 0.
  const number = Math.abs(Number.parseInt(name)) || 0
  if (kind === 'icon') return ifDrawn(icon(name, query))
  if (kind === 'panorama') return answer(panoramaPage(number), 'text/html; charset=utf-8')
  if (kind === 'voice') return answer(hum(number), 'audio/mpeg')
  // A multiple of three makes `room` draw a living room, the same one that opens the panorama of
  // this number.
  if (kind === 'video')
    return query.get('x-oss-process')?.startsWith('video/snapshot')
      ? answerDrawing(paint('room', number * 3, query), query)
      : film()
  return isKind(kind) ? answerDrawing(paint(kind, number, query), query) : undefined
}
