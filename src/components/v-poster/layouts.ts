/*
 * Lays out a poster 375 wide as a tree of blocks. `layOut` waits for the cover, the avatar and the
 * QR code, then hands them with the params to the layout named by `type`. Both layouts start with
 * `header` and stack their parts downwards, so a part that is left out moves the following ones
 * up. Horizontal positions are fixed numbers that must fit `WIDTH`.
 */
import { brandColor } from '@/utils/brand'
import {
  circle,
  layers,
  loadPicture,
  panel,
  picture,
  qr,
  shape,
  stack,
  text,
  type Block,
  type Poster,
  type PosterPicture,
} from '@/utils/poster'
import type { PosterParams, PosterType, PriceFact } from './poster-params'

const WIDTH = 375
const TOP = 20
const BRAND = brandColor()
const SOFT = '#666666'
/**
 * With columns 100 wide, the facts cover 17.5 to 117.5, 132.5 to 232.5 and 247.5 to 347.5, inside
 * the card from 15 to 360. The length of this list also limits how many facts are drawn.
 */
const FACT_CENTRES = [67.5, 182.5, 297.5]

interface Pictures {
  cover?: PosterPicture
  avatar?: PosterPicture
  code?: PosterPicture
}

/** The picture on a curved background in the theme colour. */
function header(cover: PosterPicture | undefined, theme?: string): Block | number {
  // A bare number is a gap in `stack`, so a poster without a cover just starts with the top
  // margin.
  if (!cover) return TOP
  const { width, height } = cover
  // For a cover 200 high, the sides of the background end at 100 and the curve, with its control
  // point at 200, reaches down to 150. The picture covers 20 to 220 and so hangs out below the
  // colour.
  return layers(
    shape(`M0 0H${WIDTH}V${height / 2}Q${WIDTH / 2} ${height} 0 ${height / 2}Z`, theme || BRAND),
    picture(cover, { x: (WIDTH - width) / 2, y: TOP, radius: 8 }),
  )
}

function priceCard(facts: PriceFact[]): Block {
  const columns = facts.slice(0, FACT_CENTRES.length).flatMap(({ title, value, unit }, index) => {
    const column = { x: FACT_CENTRES[index]!, width: 100, align: 'center' } as const
    // A value of 0 is kept and shown as "0". The dash appears only if value and unit are both
    // empty.
    const figure = `${value ?? ''}${unit ?? ''}` || '-'
    return [
      text(title || '-', { ...column, baseline: 30, size: 14, color: '#999999' }),
      text(figure, { ...column, baseline: 60, size: 18, minSize: 10, color: BRAND, bold: true }),
    ]
  })
  return layers(panel({ x: 15, width: WIDTH - 30, height: 80, shadow: '#DDDDDD' }), ...columns)
}

function userCard({ name, phone, company, avatar: hasAvatar }: PosterParams, { avatar, code }: Pictures): Block {
  const x = hasAvatar ? 75 : 15
  // The texts end at 245 with or without an avatar, 15 before the QR code at 260: the width is 170
  // from x 75, or 230 from x 15.
  const column = { x, width: WIDTH - 130 - x, color: SOFT }
  // Without a company, the texts start 10 lower to make up for the absent line. The 26 beside the
  // name reserves its line even if the name is empty.
  return layers(
    qr(code, { x: WIDTH - 115, size: 100 }),
    circle(avatar, { x: 15, y: 25, size: 50 }),
    stack(
      !company && 10,
      layers(26, text(name, { ...column, size: 20, lineHeight: 26, bold: true, color: '#333333' })),
      text(phone, { ...column, size: 16, lineHeight: 26, bold: true }),
      text(company, { ...column, size: 14, lineHeight: 22 }),
      text('长按二维码，查看更多同类房源', { ...column, size: 12, lineHeight: company ? 22 : 20 }),
    ),
  )
}

/** Title, price card and the user's card. */
function type2(params: PosterParams, pictures: Pictures): Poster {
  const { title, address, priceData, background } = params
  const column = { x: 20, width: WIDTH - 30, lines: 2 }
  // The gaps of the address and the price card are nested with them, so they disappear together.
  const content = stack(
    header(pictures.cover, background),
    10,
    text(title, { ...column, size: 22, lineHeight: 30, bold: true }),
    !!address && stack(5, text(address, { ...column, size: 14, lineHeight: 20, color: SOFT })),
    15,
    priceData && stack(priceCard(priceData), 15),
    userCard(params, pictures),
    15,
  )
  return { width: WIDTH, content }
}

/** All texts in one column beside the QR code. */
function type1({ name, title, price, address, background }: PosterParams, { cover, code }: Pictures): Poster {
  // The column ends at 235, which leaves 20 before the QR code at 255.
  const column = { x: 20, width: 215, lines: 2, lineHeight: 22 }
  const texts = stack(
    text(name, { ...column, size: 20, lineHeight: 26, bold: true, color: '#000000' }),
    5,
    text(title, { ...column, size: 16 }),
    5,
    text(price, { ...column, size: 16, bold: true, color: BRAND }),
    5,
    text(address, { ...column, size: 12, lineHeight: 20, color: SOFT }),
    text('长按识别二维码 在线咨询', { ...column, size: 12, lineHeight: 20, color: SOFT }),
  )
  const body = layers(texts, qr(code, { x: 255, y: 10, size: 100 }))
  return { width: WIDTH, content: stack(header(cover, background), 10, body, 25) }
}

/** Loads the pictures of a poster and lays it out, with `thumb` as its cover. */
export async function layOut(type: PosterType, params: PosterParams, thumb?: string): Promise<Poster> {
  // The pictures load in parallel. Only the cover gets a width, 335, which leaves 20 on each side
  // when `header` centres it.
  const [cover, avatar, code] = await Promise.all([
    loadPicture(thumb, WIDTH - 40),
    loadPicture(params.avatar),
    loadPicture(params.qr_code),
  ])
  return { type1, type2 }[type](params, { cover, avatar, code })
}
