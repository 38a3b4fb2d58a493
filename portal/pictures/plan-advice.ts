/** The pictures of the page that explains how to read a floor plan. */
import { random } from '../core'
import { glyph } from './icons'
import { plan } from './rooms'
import { BOLD, circle, type Drawing, rect, text, wash } from './svg'

const WIDTH = 375
/**
 * The header's gradient ends in this colour and the lessons start with it, so the pictures join
 * without a seam when stacked.
 */
const GROUND = '#eaf4fd'
const BLUE = '#1d6fa8'

const head = (): Drawing => ({
  width: WIDTH,
  height: 150,
  body:
    wash(WIDTH, 150, '#bfdff6', GROUND) +
    circle(300, 76, 50, '#ffffff80') +
    glyph('layout-board-split', 270, 46, 60, BLUE) +
    text(24, 72, 28, BLUE, '一分钟看懂户型', 'font-weight="700"') +
    text(24, 100, 14, BLUE, '四个要点，选房不踩坑', 'opacity=".75"'),
})

function lesson(number: number, title: string, ...lines: string[]) {
  return (): Drawing => {
    // The fixed seed keeps each lesson's example the same. Lessons 1 to 4 show 3, 4, 2 and 3
    // bedrooms.
    const example = plan(random(`advice ${number}`), number, new URLSearchParams({ rooms: String((number % 3) + 2) }))
    // The 400 by 300 plan is scaled by 0.74, the smaller of 315/400 and 222/300, and so becomes
    // 296 wide. The 9.5 units left on each side are filled by the plan's oversized ground.
    return {
      width: WIDTH,
      height: 360,
      body:
        rect(0, 0, WIDTH, 360, GROUND) +
        rect(15, 0, 345, 345, '#fff', 8) +
        circle(42, 30, 12, BLUE) +
        text(42, 35, 14, '#fff', String(number), BOLD) +
        text(62, 36, 17, '#101d37', title, 'font-weight="700"') +
        lines.map((words, index) => text(30, 68 + index * 22, 14, '#666', words, '')).join('') +
        `<svg x="30" y="108" width="315" height="222" viewBox="0 0 ${example.width} ${example.height}">${example.body}</svg>`,
    }
  }
}

export const planAdvice = {
  door_tbg: head,
  door_img1: lesson(1, '看朝向', '客厅和主卧朝南，冬天也有充足的阳光；', '南北都有窗，空气才能对流。'),
  door_img2: lesson(2, '看格局', '户型越方正，家具越好摆，浪费越少；', '进深不宜超过开间的一倍半。'),
  door_img3: lesson(3, '看动线', '客厅、厨房靠近入口，卧室安排在里侧；', '做饭、会客和休息互不打扰。'),
  door_img4: lesson(4, '看得房率', '同样的建筑面积，走道越短越实用；', '阳台和飘窗算不算面积，要先问清楚。'),
}
