/*
 * Composes the poster for a list of articles, from the loaded pictures up to one finished
 * `Poster`. `paperPoster` loads the background, the member's card and the headlines in parallel,
 * then stacks them from top to bottom. Heights flow upwards: the headlines determine the white
 * panel, and the whole front determines the background, so the inner parts must be built first.
 */
import type { NewsRecord } from '@/api/records/content'
import { formatTime, locationImage } from '@/utils'
import { circle, firstLine, layers, loadPicture, panel, picture, stack, text, type Poster } from '@/utils/poster'

interface PaperPosterParams {
  /** The member's card at the bottom of the poster. */
  avatar: { avatarPath?: string; codePath: string; name?: string; job?: string }
  list: NewsRecord[]
  newDate: Date
}

const WIDTH = 300
/**
 * Leaves 15 on both sides of the poster, since 15 + 270 + 15 = 300. The news panel and the
 * member's card share it, so their edges align.
 */
const CARD = { x: 15, width: 270 }
const SHOWN = 3

async function headline({ title, thumb, author = '', publish_at }: NewsRecord, isLast: boolean) {
  const photo = await loadPicture(thumb)
  const style = { x: 30, size: 16, lines: 2, baseline: 29, lineHeight: 26, color: '#101D37' }
  const heading = layers(style.baseline, text(title, { ...style, width: thumb ? 142 : 230 }))
  // With a photo, the author and date sit at a fixed 75, near the photo's lower edge at 10 + 68 =
  // 78. Otherwise they follow the heading.
  const baseline = photo ? 75 : heading.height + 20
  const meta = { size: 12, width: 75, baseline, color: '#999999' }
  // `Array.from` splits by code point, so cutting the name cannot halve a surrogate pair. The `??`
  // covers null, which the parameter's default does not.
  const name = Array.from(author ?? '')
  return layers(
    thumb || heading.height > style.baseline ? 88 : 56,
    heading,
    picture(photo, { x: 185, y: 10, width: 88, height: 68 }),
    text(name.length > 5 ? `${name.slice(0, 5).join('')}...` : author, { ...meta, x: 30 }),
    text(formatTime(publish_at), { ...meta, x: author ? 105 : 30 }),
    !isLast && { ...panel({ x: 30, y: baseline + 10, width: 242, height: 1, radius: 0, fill: '#F9F9F9' }), height: 0 },
  )
}

async function memberCard({ avatarPath, codePath, name, job }: PaperPosterParams['avatar']) {
  const [avatar, code] = await Promise.all([loadPicture(avatarPath), loadPicture(codePath)])
  return layers(
    panel({ ...CARD, height: 75 }),
    picture(code, { x: 210, y: 7, width: 60, height: 60 }),
    firstLine(name, { x: 85, width: 100, size: 16, baseline: 33.5, color: '#101D37' }),
    firstLine(job, { x: 85, width: 100, size: 12, baseline: 55.5, color: '#666666' }),
    circle(avatar, { x: 30, y: 13.5, size: 48 }),
  )
}

export async function paperPoster({ avatar, list, newDate }: PaperPosterParams): Promise<Poster> {
  // The results keep the order of the array, which the destructuring relies on. `length` is that
  // of the shortened list, so with five articles the third is the last and gets no separator.
  const [ground, member, ...headlines] = await Promise.all([
    loadPicture(locationImage('news_bg.jpg', '', true)),
    memberCard(avatar),
    ...list.slice(0, SHOWN).map((article, index, { length }) => headline(article, index === length - 1)),
  ])
  const hint = text('更多资讯请识别二维码查看', { x: 78, width: 190, size: 12, baseline: 15, color: '#999999' })
  // The hint appears from the fourth article on, when the list has more than the poster shows.
  const news = stack(...headlines, list.length > SHOWN && layers(30, hint))
  const date = `— ${formatTime(newDate, 'y年m月d日')} —`
  const front = stack(
    layers(130, text(date, { x: 94, width: 190, size: 12, baseline: 110, color: '#ffffff' })),
    layers(panel({ ...CARD, height: news.height }), news),
    15,
    member,
    15,
  )
  return {
    width: WIDTH,
    content: layers(picture(ground, { width: WIDTH, height: front.height, stretch: true }), front),
  }
}
