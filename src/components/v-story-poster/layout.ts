import { formatTime } from '@/utils'
import { brandColor } from '@/utils/brand'
import { circle, firstLine, layers, loadPicture, panel, picture, stack, text, type Poster } from '@/utils/poster'

/** The content of a poster for an article or a post. */
export interface Story {
  /** The title under which the share is logged. */
  pageTitle?: string
  heading?: string
  /** A picture to the left of heading and date. */
  avatar?: string
  date?: string
  source?: string
  text?: string
  picture?: string
  centred?: boolean
  /** The lines beside the QR code, each with its baseline below the picture. */
  captions: { text: string; baseline: number; size?: number; color?: string; shrinks?: boolean }[]
}

const WIDTH = 345
const COLUMN = { x: 30, width: 285 }

/** Returns a text of up to five lines. An empty text keeps the height of one line. */
function paragraph(words: string | undefined, style: { x?: number; size: number; lineHeight: number; color: string }) {
  const { x = COLUMN.x, lineHeight } = style
  return layers(text(words, { ...style, x, width: COLUMN.x + COLUMN.width - x, lines: 5 }), lineHeight)
}

function caption({ text: words, baseline, size = 14, color, shrinks }: Story['captions'][number]) {
  const style = { x: 120, width: 200, size, baseline, color }
  return shrinks ? text(words, { ...style, minSize: 10 }) : firstLine(words, style)
}

export async function storyPoster(story: Story, qrcode: string): Promise<Poster> {
  const [code, avatar, photo] = await Promise.all([
    loadPicture(qrcode),
    loadPicture(story.avatar),
    loadPicture(story.picture, COLUMN.width),
  ])
  const x = avatar ? 90 : COLUMN.x
  const dateLine = [formatTime(story.date, 'y-m-d'), story.source].filter(Boolean).join('   ')

  const told = stack(
    15,
    paragraph(story.heading, { x, size: 16, lineHeight: 26, color: '#000' }),
    layers(35, text(dateLine, { x, width: 315 - x, size: 12, baseline: 25, color: '#999' })),
    paragraph(story.text, { size: 12, lineHeight: 20, color: '#333' }),
    20,
    photo && picture(photo, { x: story.centred ? (WIDTH - photo.width) / 2 : COLUMN.x }),
    layers(130, picture(code, { x: COLUMN.x, y: 20, width: 80, height: 80 }), ...story.captions.map(caption)),
  )
  const { height } = told
  return {
    width: WIDTH,
    background: brandColor(),
    content: layers(
      panel({ width: WIDTH, height, radius: 0, fill: { stops: { 0: '#FFFFFF00', 1: '#FFFFFF50' } } }),
      panel({ x: 15, y: 15, width: 315, height: height - 30 }),
      told,
      circle(avatar, { x: 32, y: 24, size: 46 }),
    ),
  }
}
