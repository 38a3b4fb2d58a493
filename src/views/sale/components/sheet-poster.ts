/*
 * Draws a sheet of recommended listings as a poster of fixed width, built from nested drawing
 * layers at absolute coordinates. All pictures are loaded before the layout starts, since the text
 * moves to the left where an avatar or thumbnail is missing. The height grows with the number of
 * listings shown, and the header, the rows and the footer rely on the same few measures, so these
 * have to be changed together.
 */
import { api } from '@/api'
import type { SubjectRecord } from '@/api/records/shop'
import { brandColor } from '@/utils/brand'
import { joinRooms, whyGone, type Listing } from '@/utils/listing'
import { circle, layers, loadPicture, panel, picture, qr, text, type Poster, type PosterPicture } from '@/utils/poster'
import { inTwoSigns, inWords, listingArea, listingPrice } from '@/utils/presenters'

const WIDTH = 300
/**
 * `row` draws its divider at `top + 90.5`, so its offsets have to follow a change of this height.
 */
const ROW = 90
/** The maximum number of listings on the poster. */
const ROWS = 4
/**
 * The brand colour is read once, when the module loads.
 */
const [BRAND, INK, GREY] = [brandColor(), '#101D37', '#999999']

function header({ title, share_desc, user }: SubjectRecord, avatar: PosterPicture | undefined, code: PosterPicture) {
  const x = avatar ? 80 : 20
  const column = { x, width: WIDTH - x - 80, color: INK }
  return layers(
    panel({ x: 15, y: 15, width: WIDTH - 30, height: 75 }),
    circle(avatar, { x: 20, y: 28.5, size: 48 }),
    text(user?.nickname, { ...column, size: 16, baseline: 35 }),
    text(title, { ...column, size: 12, baseline: 55 }),
    text(share_desc, { ...column, size: 10, baseline: 75 }),
    qr(code, { x: WIDTH - 70, y: 28.5, size: 48 }),
  )
}

function roomsOf(listing: Listing) {
  const rooms = joinRooms(listing, ...(['shi', 'ting'] as const).filter((room) => listing[room]))
  // Without rooms the area is left out too.
  return rooms && [rooms, inTwoSigns(inWords(listingArea(listing, '')))].filter(Boolean).join('  ')
}

function row(listing: Listing, price: string, thumb: PosterPicture | undefined, top: number) {
  const x = thumb ? 135 : 30
  const column = { x, width: WIDTH - x - 30 }
  return layers(
    picture(thumb, { x: 30, y: top + 12.5, width: 94, height: 65 }),
    text(listing.title, { ...column, size: 16, baseline: top + 28.5, color: INK }),
    text(roomsOf(listing), { ...column, size: 14, baseline: top + 52.5, color: GREY }),
    text(price, { ...column, size: 16, baseline: top + 78.5, color: BRAND }),
    panel({ x: 30, y: top + 90.5, width: WIDTH - 58, height: 1, radius: 0, fill: '#EEEEEE' }),
  )
}

async function loadCode(path: string) {
  const code = await loadPicture((await api.getQrcode({ path })).data?.qrcode)
  if (!code) throw new Error('二维码加载失败')
  return code
}

/**
 * Creates the poster of a recommendation sheet, with a QR code for `path`. Rejects without the QR code, but not without
 * other pictures.
 */
export async function sheetPoster(sheet: SubjectRecord, path: string): Promise<Poster> {
  const listings = sheet.object?.slice(0, ROWS) ?? []
  const market = sheet.object_type === 'sales' ? 'sales' : 'rents'
  // Exactly 4 listings need no footer; a fifth adds 30.
  const footer = Number(sheet.object?.length) > ROWS ? 30 : 0
  const body = listings.length * ROW + footer
  // The thumbnails keep the order of `listings`, so `thumbs[index]` below belongs to the same
  // listing.
  const [code, avatar, ...thumbs] = await Promise.all([
    loadCode(path),
    loadPicture(sheet.user?.avatar),
    ...listings.map(({ thumb }) => loadPicture(thumb)),
  ])
  // The footer's fixed baseline of 485 fits because it appears only below 4 full rows, which end
  // at 105 + 4 * 90 = 465.
  const content = layers(
    header(sheet, avatar, code),
    panel({ x: 15, y: 105, width: WIDTH - 30, height: body }),
    ...listings.map((listing, index) =>
      row(listing, whyGone(listing) ?? inWords(listingPrice(listing, market)), thumbs[index], 105 + index * ROW),
    ),
    footer > 0 && text('更多推荐请扫码查看', { x: 90, width: WIDTH - 120, size: 12, baseline: 485, color: GREY }),
  )
  return { width: WIDTH, height: 126 + body, background: BRAND, content }
}
