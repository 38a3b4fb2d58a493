/** The poster of a lucky draw or a red envelope: a banner, a row for each prize, and a QR code with some text. */
import type { CampaignPrize } from '@/api/records/campaign'
import { isOn } from '@/utils'
import { layers, loadPicture, panel, picture, qr, stack, text, type Poster } from '@/utils/poster'

const WIDTH = 375

export interface PrizeSheet {
  banner: string
  background: string
  prizes?: readonly CampaignPrize[]
  /** The lines beside the QR code, at a distance of `step`. Each is cut after 13 characters. */
  lines: { words?: string; size: number; color: string }[]
  step: number
}

const cut = (words: string | undefined, length: number) =>
  Array.from(words ?? '')
    .slice(0, length)
    .join('')

const prizeRow = ({ title, desc }: CampaignPrize) =>
  layers(
    55,
    panel({ x: 15, width: 345, height: 40, radius: 20 }),
    text(cut(`${title ?? ''}: ${desc ?? ''}`, 22), {
      x: 30,
      baseline: 27,
      width: 320,
      size: 16,
      minSize: 14,
      color: '#000000',
    }),
  )

export async function prizePoster(
  { banner, background, prizes, lines, step }: PrizeSheet,
  qrcode: string,
): Promise<Poster> {
  const [top, code] = await Promise.all([loadPicture(banner, WIDTH), loadPicture(qrcode)])
  const rows = (prizes ?? []).filter(({ is_default }) => !isOn(is_default)).map(prizeRow)
  const beside = lines.map(({ words, ...style }, at) =>
    text(cut(words, 13), { x: 110, baseline: step * (at + 1), width: 255, ...style }),
  )
  const foot = layers(100, qr(code, { x: 15, size: 80 }), ...beside)
  return { width: WIDTH, background, content: stack(picture(top), 20, ...rows, 10, foot) }
}
