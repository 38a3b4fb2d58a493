/** The header pictures of the market's data pages, and the checklists in the buyers' materials. */
import type { Random } from '../core'
import { glyph } from './icons'
import { skyline } from './scenery'
import { BOLD, circle, type Drawing, rect, repeat, text, wash } from './svg'

/**
 * The skyline's foot at 168 lies 18 below the picture's edge, so a tower of 34 shows just 16.
 */
const head = (icon: string, title: string, note: string) => (): Drawing => ({
  width: 375,
  height: 150,
  body:
    wash(375, 150, '#101d37', '#2b3f6e', true) +
    circle(290, 84, 84, '#ffffff0a') +
    circle(290, 84, 50, '#ffffff0d') +
    skyline(4, 168, 15, '#ffffff0d') +
    glyph(icon, 262, 56, 56, '#f3c596') +
    text(15, 66, 25, '#fff', title, 'font-weight="700"') +
    text(15, 92, 13, '#f3c596', note, ''),
})

export const marketArtwork = {
  land_chart: head('chart-line', '土地数据统计', '成交面积与宗数，逐月看清'),
  land_rank: head('trophy', '土地数据排行榜', '这一年，哪些地块最受关注'),
  yushouzheng: head('certificate', '预售证查询', '买房先看证，一查更放心'),
  yushou_chart: head('chart-line', '预售证统计', '每月获批的面积与套数'),
  yushou_rank: head('trophy', '预售证榜单', '本月谁推的房源最多'),
}

/** A page with the query's `title` and its numbered `steps`, which are separated by spaces. */
export function checklist(dice: Random, _number: number, query: URLSearchParams): Drawing {
  // The only roll in this picture, so the number decides the colour and the query all the rest.
  const colour = dice.pick(['#dd2222', '#239be8', '#17a8a0', '#f08519'])
  // Splitting an empty text gives one empty entry, so without `steps` a single numbered row
  // without words appears.
  const steps = (query.get('steps') ?? '').split(' ')
  // Rows are 44 high at a pitch of 54. The fifth ends at 364 of 390; a sixth would run from 374 to
  // 418, past the bottom edge.
  const step = (at: number) =>
    rect(24, 104 + at * 54, 327, 44, '#fff', 8) +
    circle(50, 126 + at * 54, 13, colour) +
    text(50, 131 + at * 54, 14, '#fff', String(at + 1), BOLD) +
    text(76, 132 + at * 54, 17, '#101d37', steps[at] ?? '', '')
  const body =
    rect(0, 0, 375, 390, '#eef1f6') +
    rect(0, 0, 375, 84, colour) +
    text(187.5, 54, 25, '#fff', query.get('title') ?? '', BOLD) +
    repeat(steps.length, step)
  return { width: 375, height: 390, body }
}
