/** The two posters of a ranking: its first three projects, or one project with its place. */
import type { HouseRecord } from '@/api/records/house'
import { useUsersStore } from '@/store'
import { brandColor } from '@/utils/brand'
import { medalOf } from '@/utils/card-face'
import { posterFigures } from '@/utils/house'
import { circle, layers, loadPicture, panel, picture, qr, shape, stack, text, type Poster } from '@/utils/poster'
import { housePlace, housePrice, inWords } from '@/utils/presenters'
import { headerOf, siteLine, type Ranking } from './ranking'

const WIDTH = 375
/**
 * Leaves a margin of 15 on both sides: 15 + 345 + 15 = 375.
 */
const CARD = { x: 15, width: 345 }
/**
 * The height of one project's row in the list poster. The heights of the card and of the whole
 * poster are calculated from it.
 */
const BAND = 90
const BRAND = brandColor()
const GREY = '#666666'

/** Loads the pictures of both layouts, so that the poster of another project needs no further request. */
export async function loadMaterial(ranking: Ranking, qrcode: string) {
  const user = useUsersStore().getUserinfo
  // The requests run side by side. `thumbs` keeps the order of `ranking.object`, and `medals` that
  // of the places 1 to 3, so the layouts can find both by a project's index.
  const [code, header, avatar, medals, thumbs] = await Promise.all([
    loadPicture(qrcode),
    loadPicture(headerOf(ranking), WIDTH),
    loadPicture(user?.avatar),
    Promise.all([1, 2, 3].map((place) => loadPicture(medalOf(place)))),
    Promise.all(ranking.object.map(({ thumb }) => loadPicture(thumb, WIDTH - 40))),
  ])
  return { ranking, color: ranking.background_color || '#FFFFFF', user, code, header, avatar, medals, thumbs }
}

export type Material = Awaited<ReturnType<typeof loadMaterial>>

/**
 * Draws one row of the list poster. `index` selects the thumb and the medal, and there are only
 * three medals, so it must stay below 3. Without a location, the price moves up from baseline 81
 * to 54 and takes its line.
 */
function band({ thumbs, medals }: Material, house: HouseRecord, index: number) {
  const column = { x: 160, width: 190 }
  const location = housePlace(house)
  return layers(
    BAND,
    picture(thumbs[index], { x: 27, y: 10, width: 120, height: 80, radius: 4 }),
    picture(medals[index], { x: 27, y: 5, width: 28, height: 40 }),
    text(house.title, { ...column, size: 16, baseline: 27, color: '#000' }),
    text(location, { ...column, size: 12, baseline: 54, color: GREY }),
    text(inWords(housePrice(house)), { ...column, size: 14, baseline: location ? 81 : 54, color: BRAND }),
  )
}

/**
 * Draws at most three rows, and with more projects also a line that asks the reader to scan the
 * code. The heights are worked out by hand, so a change to BAND or to the rows must be carried
 * over to the card and to the total.
 */
export function listPoster(material: Material): Poster {
  const { ranking, color, user, code, header } = material
  const count = ranking.object.length
  const hasMore = count > 3
  // Only the start of the color is compared, so `#FFF3F3` counts as light, like the default
  // `#FFFFFF`. White text would be hard to read on these.
  const isLight = /#fff|#FFF/.test(color)
  const caption = { x: 110, width: 250 }

  const rows = stack(
    ...ranking.object.slice(0, 3).map((house, index) => band(material, house, index)),
    hasMore &&
      text(`更多${count}个楼盘请扫码查看`, {
        x: WIDTH / 2,
        width: CARD.width,
        size: 14,
        baseline: 25,
        align: 'center',
      }),
    hasMore ? 20 : 10,
  )
  // Two projects give a card of 90 * 2 + 10 = 190; with more than three, the height is fixed at
  // 310.
  const card = layers(panel({ ...CARD, height: hasMore ? 310 : BAND * count + 10 }), rows)
  const foot = layers(
    code && qr(code, { x: 15, size: 80 }),
    text(user?.nickname || siteLine(), {
      ...caption,
      size: 20,
      minSize: 14,
      baseline: 30,
      color: isLight ? BRAND : '#FFFFFF',
    }),
    text('长按识别二维码查看', { ...caption, size: 14, baseline: 60, color: isLight ? '#333' : '#FFFFFF' }),
  )
  // A missing header adds no height.
  return {
    width: WIDTH,
    height: 135 + (header?.height ?? 0) + (hasMore ? 310 : BAND * count),
    background: color,
    content: stack(picture(header), 15, card, 15, foot),
  }
}

function priceCard(house: HouseRecord) {
  return layers(
    panel({ ...CARD, height: 80, shadow: '#DDDDDD' }),
    ...posterFigures(house).flatMap(({ title, value, unit }, index) => {
      // The step of 115 is a third of the card's width. Three figures are centered at 67.5, 182.5
      // and 297.5; a fourth would lie outside the poster.
      const column = { x: 67.5 + 115 * index, width: 100, align: 'center' } as const
      return [
        text(title, { ...column, size: 14, baseline: 30, color: '#999999' }),
        text(`${value || '-'}${unit ?? ''}`, { ...column, size: 18, minSize: 12, baseline: 60, color: BRAND }),
      ]
    }),
  )
}

/**
 * The text ends at x = 245 with or without an avatar, which keeps it clear of the QR code at 260:
 * 75 + 170 or 15 + 230. Without a phone number, the last two lines move up by 30.
 */
function sharer({ user, avatar, code }: Material) {
  const x = avatar ? 75 : 15
  const column = { x, width: WIDTH - 130 - x, color: GREY }
  const below = user?.phone ? 30 : 0
  return layers(
    100,
    code && qr(code, { x: 260, size: 100 }),
    circle(avatar, { x: 15, y: 25, size: 50 }),
    text(user?.nickname, { ...column, size: 20, bold: true, baseline: 26, color: '#333333' }),
    text(user?.phone, { ...column, size: 16, bold: true, baseline: 52 }),
    text(user?.agency_name || siteLine(), { ...column, size: 14, baseline: below + 44 }),
    text('长按二维码，查看更多同类房源', { ...column, size: 12, baseline: below + 66 }),
  )
}

/** Creates the poster of one project. `place` is the region by which the ranking is filtered. */
export function singlePoster(material: Material, index: number, place = ''): Poster {
  const { ranking, color, header, thumbs } = material
  // `index` must be that of a project in the ranking, as nothing checks it here.
  const house = ranking.object[index]!
  const thumb = thumbs[index]
  // Without a thumb, the header takes its place and sets the height.
  const height = (thumb ?? header)?.height ?? 0
  const lines = { x: 20, width: 345, lines: 2, lineHeight: 20 }

  // The colored shape comes first, so that it lies behind the picture. Its lower edge is a curve:
  // at a height of 200 it is at 100 on both sides and at 150 in the middle. The extra 20 makes
  // room for the thumb, which starts at y = 20.
  const top = layers(
    20 + height,
    shape(`M0 0H${WIDTH}V${height / 2}Q${WIDTH / 2} ${height} 0 ${height / 2}Z`, color),
    thumb ? picture(thumb, { x: (WIDTH - thumb.width) / 2, y: 20, radius: 4 }) : picture(header),
  )
  return {
    width: WIDTH,
    content: stack(
      top,
      10,
      text(house.title, { ...lines, size: 22, lineHeight: 30, bold: true }),
      !!house.address && stack(5, text(house.address, { ...lines, size: 14, color: GREY })),
      5,
      text(`入选${place}${ranking.title}榜单第${house.ranking_sort}名`, { ...lines, size: 16, color: '#ff8800' }),
      15,
      priceCard(house),
      15,
      sharer(material),
      15,
    ),
  }
}
