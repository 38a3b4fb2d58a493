/** The headers of the rankings, of the finding tools and of the download page. */
import { random, type Random } from '../core'
import { glyph } from './icons'
import { backdrop, bushes, lawn, skyline, towers } from './scenery'
import { circle, type Drawing, rect, text, wash } from './svg'

/** A header picture. `colour` is that of the page around it. Its top is free for the title bar. */
function board(title: string, note: string, icon: string, colour: string): Drawing {
  // Later parts cover earlier ones, so the opaque ground comes first. The skyline needs 15 towers
  // at a pitch of 26: the last starts at 368 and runs past the right edge at 375.
  const body =
    rect(0, 0, 375, 200, colour) +
    circle(304, 100, 84, '#ffffff12') +
    circle(304, 100, 54, '#ffffff14') +
    skyline(4, 200, 15, '#ffffff0d') +
    glyph(icon, 270, 66, 68, '#ffe3a3') +
    text(20, 102, 28, '#fff', title, 'font-weight="700"') +
    text(21, 128, 13, '#ffffffcc', note, '')
  return { width: 375, height: 200, body }
}

/** The header of a ranking: `?title=…&note=…&color=dd2222`. */
export function ranking(_dice: Random, _number: number, query: URLSearchParams): Drawing {
  // The pattern is tied to the start only, so `dd2222ff` is cut to `dd2222`. A leading `#`, a
  // short value such as `abc` or no value gives the default red.
  const colour = `#${/^[0-9a-f]{6}/i.exec(query.get('color') ?? '')?.[0] ?? 'dd2222'}`
  return board(query.get('title') ?? '', query.get('note') ?? '', 'trophy', colour)
}

const redBoard = (title: string, note: string, icon: string) => () => board(title, note, icon, '#dd2222')

/**
 * The skyline stands at 140 in a picture 120 high, which hides its lowest 20 units: a tower of 72
 * shows 52.
 */
const head = (title: string, note: string, icon: string) => (): Drawing => ({
  width: 375,
  height: 120,
  body:
    wash(375, 120, '#f0604f', '#dd2222', true) +
    circle(312, 56, 72, '#ffffff14') +
    skyline(4, 140, 15, '#ffffff12') +
    glyph(icon, 284, 26, 56, '#ffe3a3') +
    text(20, 52, 22, '#fff', title, 'font-weight="700"') +
    text(20, 77, 13, '#ffffffd9', note, ''),
})

function estate(): Drawing {
  // The seed is a constant, so the picture stays the same. Backdrop, towers and bushes draw from
  // this one dice in turn, so another order, or an extra roll in one of them, changes what
  // follows.
  const dice = random('estate')
  const body =
    backdrop(dice, 320, 250, 220) + towers(dice, 16, 306, 220, 3) + lawn(320, 250, 220) + bushes(dice, 320, 220)
  return { width: 320, height: 250, body }
}

export const findingArtwork: Record<string, () => Drawing> = {
  ranking_house: redBoard('楼盘排行榜', '看看大家都在选什么', 'trophy'),
  ranking_ask: redBoard('问答排行榜', '大家都在问的买房问题', 'messages'),
  ranking_broker: redBoard('经纪人排行榜', '好口碑，看得见', 'user-star'),
  ranking_community: redBoard('小区排行榜', '住得好的小区都在这里', 'trees'),
  ranking_company: redBoard('公司排行榜', '值得托付的经纪公司', 'building'),
  ranking_news: redBoard('资讯排行榜', '楼市热点，一榜尽览', 'news'),
  ranking_sample: estate,
  find_top1: head('帮我找房', '三步说出需求，好房主动找你', 'home-search'),
  find_top2: head('说说你的理想家', '选得越细，找得越准', 'adjustments-horizontal'),
  find_top3: head('就差一步了', '留下电话，置业顾问为你一对一找房', 'phone-call'),
  intelligent_banner: head('智能找房', '按预算和喜好，一键匹配好楼盘', 'sparkles'),
  download_bg: () => ({
    width: 375,
    height: 480,
    body: wash(375, 480, '#fff4f1', '#ffd9d1') + circle(340, 30, 110, '#ffffff66') + skyline(4, 480, 15, '#dd22220f'),
  }),
}
