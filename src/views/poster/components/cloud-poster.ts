/*
 * Composes a poster from a background picture, a corner text and a bottom band with a QR code.
 * `cloudPoster` loads the background first, because its width and height position everything else.
 * It then loads the code and the band's owner, either the member or the site's logo, in parallel.
 * The side of the QR code sets the depth of the band and the room left for the owner.
 */
import { api } from '@/api'
import type { PosterSettings } from '@/api/records/content'
import { showModal } from '@/runtime'
import { useUsersStore } from '@/store'
import { formatTime, isOn, website } from '@/utils'
import { circle, firstLine, layers, loadPicture, panel, picture, stack, text, type Poster } from '@/utils/poster'

/** The user's choices for the poster: QR code of their shop, avatar, date and slogan. */
export interface PosterOptions {
  qrcodeType: boolean
  imageType: boolean
  dateType: boolean
  /**
   * When empty, the member's `role_title` takes its place.
   */
  textValue: string
}

interface CloudPosterParams {
  /** The URL of the background picture. */
  url: string
  settings: PosterSettings
  options: PosterOptions
  /** The band at the bottom shows the member instead of the site's logo. */
  personal: boolean
  /** How many days in a row the member has signed in. */
  clockDays?: number
}

/** The poster's width, and the side of its QR code. */
interface Band {
  width: number
  side: number
}

const NARROWEST = 375
const DEFAULT_QR = 120
const SHOPS: Partial<Record<string, string>> = { agent: 'broker', adviser: 'adviser', agency: 'company' }

async function loadCode(toShop: boolean) {
  const { getUserinfoAccount, getUserinfoId } = useUsersStore()
  // Without the option, or for an account type that `SHOPS` lacks, the code leads to the home
  // page.
  const shop = toShop && SHOPS[getUserinfoAccount]
  const path = shop ? `/shop/${shop}/detail?id=${getUserinfoId}` : '/pages/index'
  return loadPicture((await api.getQrcode({ path })).data.qrcode)
}

async function memberCard({ width, side }: Band, { imageType, textValue }: PosterOptions, onDark: boolean) {
  const { getUserinfo: user, getUserinfoName: name } = useUsersStore()
  // Keeps the text clear of the code. With width 375, side 120 and an avatar, it spans 110 to 225,
  // and the code starts at 240.
  const column = { x: imageType ? 110 : 20, width: width - side - (imageType ? 140 : 60) }
  const style = { ...column, size: 20, lines: 2, lineHeight: 30, color: onDark ? '#FFFFFF' : '#666666' }
  const slogan = text(textValue || user?.role_title, style)
  // A slogan of two lines lifts the name by 20 to make room: with side 120, the baseline is 55
  // instead of 75.
  const baseline = side / 2 + (slogan.height > style.lineHeight ? -5 : 15)
  return layers(
    imageType && circle(await loadPicture(user?.avatar), { x: 15, y: side / 2 - 25, size: 80 }),
    firstLine(name, { ...column, size: 30, baseline, color: onDark ? '#FFFFFF' : '#000000' }),
    stack(baseline, slogan),
  )
}

async function siteLogo({ width, side }: Band, image?: string) {
  const src = image || website('mobile_logo')
  const logo = await loadPicture(src, width - 45 - side)
  if (!logo) return undefined
  // Limits the logo to the code's height and keeps its proportions: with side 120, a logo of 200 ×
  // 160 becomes 150 × 120.
  const height = Math.min(logo.height, side)
  return picture(logo, { x: 15, y: 15 + (side - height) / 2, width: (logo.width * height) / logo.height })
}

function corner(width: number, { options, clockDays }: CloudPosterParams) {
  const today = new Date()
  // `getDay` returns 0 for Sunday, so the string must start with 日.
  const date = `${formatTime(today, 'y年m月d日')} 星期${'日一二三四五六'[today.getDay()]}`
  const lines = [options.dateType && date, clockDays && `已连续签到${clockDays}天`]
  const style = { x: width - 15, width, size: 30, lineHeight: 40, color: '#FFFFFF', align: 'right' } as const
  return stack(...lines.map((line) => text(line || '', style)))
}

/** Creates a poster. If the background is too narrow, shows a message and resolves to undefined. */
export async function cloudPoster(params: CloudPosterParams): Promise<Poster | undefined> {
  const { url, settings, options, personal } = params
  const ground = await loadPicture(url, Number(settings.poster_width) || undefined)
  // Callers must handle two outcomes: a background that fails to load rejects, while a narrow one
  // resolves to undefined after the message.
  if (!ground) throw new Error('背景图加载失败')
  const { width } = ground
  if (width < NARROWEST) {
    const content = `海报背景图最小宽度为${NARROWEST}，该图片宽度为${width},请联系管理员处理！`
    return void showModal({ title: '温馨提示', content, showCancel: false })
  }

  const side = Number(settings.poster_qrcode) || DEFAULT_QR
  const depth = side + 30
  const overlaid = isOn(settings.poster_fixed)
  // An overlaid band covers the bottom of the background, otherwise it extends the poster. With
  // height 600 and side 120, the poster stays 600 high or grows to 750.
  const top = ground.height - (overlaid ? depth : 0)
  // Accepts just six hex digits, because the gradient appends two more for the opacity. Anything
  // else, such as `#FFF`, becomes white. The lower case makes the later comparison with `#ffffff`
  // reliable.
  const color = /^#[\da-f]{6}$/i.exec(settings.poster_color ?? '')?.[0].toLowerCase() ?? '#ffffff'
  const [code, owner] = await Promise.all([
    loadCode(options.qrcodeType),
    personal
      ? memberCard({ width, side }, options, overlaid && color !== '#ffffff')
      : siteLogo({ width, side }, settings.poster_image),
  ])

  // The colour fades with the distance from the bottom: `cc` is 204 of 255, or 80% opacity, and
  // `00` is transparent.
  const stops = { 0: color, 0.8: `${color}cc`, 1: `${color}00` }
  const band = layers(
    overlaid && panel({ width, height: depth, radius: 0, fill: { stops, line: [0, depth, 0, 0] } }),
    owner,
    picture(code, { x: width - 15 - side, y: 15, width: side, height: side }),
  )
  return { width, height: top + depth, content: layers(picture(ground), corner(width, params), stack(top, band)) }
}
