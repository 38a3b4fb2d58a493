/** The poster that asks for votes for a candidate. Its layout depends on the type of candidate. */
import type { VoteObjectRecord } from '@/api/records/vote'
import {
  layers,
  loadPicture,
  panel,
  picture,
  qr,
  text,
  type Block,
  type Poster,
  type PosterPicture,
} from '@/utils/poster'
import { artwork } from '../../components/campaign/artwork'

const WIDTH = 320
const HEIGHT = 568
const WHITE = '#FFFFFF'
const SAND = { 0: '#EDDAC3', 1: '#D7B591' }
const STRIP = 'gradual_change _bg.png'

/**
 * A picture can be undefined here, and the layouts pass it on to `picture` or `qr` without a check
 * of their own.
 */
type Loaded = PosterPicture | undefined

interface Layout {
  /** The server's fixed pictures. `draw` gets them after the candidate's picture and the QR code. */
  pictures: string[]
  /**
   * The names that `draw` destructures go by position: candidate's picture, QR code, then
   * `pictures` in its listed order. Inserting or moving a file name means changing the
   * destructuring as well, or artwork lands in the wrong place.
   */
  draw(candidate: VoteObjectRecord, pictures: Loaded[]): Block[]
}

/**
 * For fixed artwork, which fills its box whatever its own proportions. The candidate's picture
 * goes through `picture` without `stretch`.
 */
const stretched = (loaded: Loaded, x: number, y: number, width: number, height: number) =>
  picture(loaded, { x, y, width, height, stretch: true })

/**
 * With `align: 'center'`, x is the middle of the text and not its left edge, hence half the
 * poster's width.
 */
const centred = (
  words: string | undefined,
  baseline: number,
  size: number,
  lineHeight: number,
  color: string,
  lines = 2,
) => text(words, { x: WIDTH / 2, width: 260, align: 'center', lines, baseline, size, lineHeight, color })

/** Moves long counts to the left, so that they are centred above their label. */
function countX(x: number, count: string) {
  // A single digit stays at x. "1234" moves 16 to the left, so a vote count placed at 85 starts at
  // 69.
  return count.length < 2 ? x : x - 4 * count.length
}

function counts({ votes, clicks }: VoteObjectRecord, baseline: number, color: string): Block[] {
  const count = (figure: string, x: number) =>
    text(figure, { x: countX(x, figure), baseline, width: 120, size: 21, color })
  const label = (words: string, x: number) =>
    text(words, { x, baseline: baseline + 20, width: 100, size: 12, color: '#FFFFFF80' })
  // A missing count is printed as 0. Each label sits 20 below its figure, so a layout only has to
  // choose the baseline of the figures.
  return [label('当前票数', 70), label('浏览数量', 205), count(String(votes || 0), 85), count(String(clicks || 0), 225)]
}

/**
 * `y` places only the QR code and the quote mark. The sentence takes its baseline from `style`, so
 * a layout that moves this block must change both.
 */
const callToScan = (
  code: Loaded,
  quote: Loaded,
  y: number,
  style: { baseline: number; size: number; color: string },
) => [
  qr(code, { x: 190, y, size: 100 }),
  stretched(quote, 30, y, 30, 30),
  text('长按识别二维码 进行投票', { x: 30, width: 120, lines: 2, lineHeight: 22, ...style }),
]

const person: Layout = {
  pictures: ['vote_poster_red_bg.png', 'vote_poster_white_bg.png', 'iconyinhao.png', STRIP],
  // The photo covers y 147 to 407, and the strip its lowest 66, from 341. The figures at baseline
  // 370 and their labels at 390 therefore fall on the strip; move all of them together.
  draw: (candidate, [thumb, code, back, sheet, quote, strip]) => [
    stretched(back, 0, 0, WIDTH, HEIGHT),
    stretched(sheet, 15, 65, 290, 488),
    panel({ x: 15, y: 15, width: 290, height: 40, radius: 4, fill: { stops: { 0: '#FF6A58', 1: '#DD2222' } } }),
    text('长按保存图片到相册，发送到朋友圈或群聊', { x: 25, baseline: 40, width: 275, size: 14, color: WHITE }),
    text(`我是${candidate.id}号 [${candidate.title}]`, { x: 30, baseline: 90, width: 270, size: 15, color: '#DD2222' }),
    text(`正在参与：${candidate.project?.title ?? ''}，拜托大家来投 我一票把~`, {
      x: 30,
      baseline: 115,
      width: 270,
      size: 15,
      minSize: 12,
      lines: 2,
      lineHeight: 20,
    }),
    picture(thumb, { x: 30, y: 147, width: 260, height: 260, radius: 4 }),
    picture(strip, { x: 30, y: 341, width: 260, height: 66, radius: 4, stretch: true }),
    ...counts(candidate, 370, WHITE),
    ...callToScan(code, quote, 440, { baseline: 490, size: 15, color: '#999999' }),
  ],
}

const agency: Layout = {
  pictures: ['vote_poster_dullgrey_bg.png', 'iconyinhao_582D07.png'],
  // The background ends at 450 and the sand panel starts at 430, so they overlap by 20 and leave
  // no gap. The number's panel runs from x 220 to 340, past the poster's width of 320; its text is
  // centred at 270, the middle of the part within the poster.
  draw: (candidate, [thumb, code, back, quote]) => [
    stretched(back, 0, 0, WIDTH, 450),
    panel({ y: 430, width: WIDTH, height: HEIGHT - 430, radius: 0, fill: { stops: SAND } }),
    ...callToScan(code, quote, 450, { baseline: 505, size: 16, color: '#582D07' }),
    ...counts(candidate, 380, WHITE),
    centred(candidate.title, 335, 16, 20, WHITE),
    panel({ x: 85, y: 157, width: 150, height: 150, fill: '#D8B692' }),
    picture(thumb, { x: 90, y: 163, width: 140, height: 140, radius: 4 }),
    centred(candidate.project?.title, 100, 25, 34, '#F0C19B'),
    panel({ x: 220, y: 20, width: 120, height: 40, radius: 20, fill: { stops: SAND } }),
    text(`${candidate.id}号`, { x: 270, baseline: 47, width: 90, size: 17, color: '#582D07', align: 'center' }),
  ],
}

/**
 * Keeps a ratio of 295 to 221 at the photo's width of 260, which gives a height of about 194.8.
 */
const PHOTO_HEIGHT = (221 * (WIDTH - 60)) / 295

const place: Layout = {
  pictures: ['vote_poster_blue_bg.png', 'vote_poster_black_bg.png', 'iconyinhao_D7B591.png', STRIP],
  // The photo ends at about 341.8. The strip's position and the title's baseline, about 324.8,
  // derive from PHOTO_HEIGHT and follow it, but the counts at 370 are fixed and would not.
  draw: (candidate, [thumb, code, back, sheet, quote, strip]) => [
    stretched(back, 0, 0, WIDTH, HEIGHT),
    stretched(sheet, 15, 65, 290, 488),
    panel({ x: 190, y: 15, width: 170, height: 40, radius: 20 }),
    text('喊你来投票啦！', { x: 260, baseline: 42, width: 130, size: 17, color: '#012F6D', align: 'center' }),
    centred(candidate.project?.title, 100, 25, 34, WHITE),
    picture(thumb, { x: 30, y: 147, width: 260, height: PHOTO_HEIGHT, radius: 4 }),
    picture(strip, { x: 30, y: 147 + PHOTO_HEIGHT - 66, width: 260, height: 66, radius: 4, stretch: true }),
    centred(candidate.title, PHOTO_HEIGHT + 130, 15, 20, WHITE, 1),
    ...counts(candidate, 370, '#F0C19B'),
    ...callToScan(code, quote, 440, { baseline: 490, size: 15, color: WHITE }),
  ],
}

const LAYOUTS: Partial<Record<string, Layout>> = {
  houses: place,
  communities: place,
  advisers: person,
  agents: person,
  agencies: agency,
}

/** Creates the poster. Resolves to undefined if this type of candidate has no layout. */
export async function candidatePoster(candidate: VoteObjectRecord, qrcode: string): Promise<Poster | undefined> {
  const layout = LAYOUTS[candidate.object_type ?? '']
  // Returns before any picture is requested. A candidate without a type ends here too, because ''
  // is not a key of LAYOUTS.
  if (!layout) return undefined
  // The first two places are fixed, since every `draw` expects them. An empty `thumb` falls back
  // to the avatar.
  const addresses = [candidate.thumb || candidate.object?.avatar, qrcode, ...layout.pictures.map(artwork)]
  // Promise.all keeps the order of the addresses, whichever picture arrives first, and `draw`
  // relies on that. If one load rejects, the whole poster rejects.
  const pictures = await Promise.all(addresses.map((address) => loadPicture(address)))
  return { width: WIDTH, height: HEIGHT, content: layers(...layout.draw(candidate, pictures)) }
}
