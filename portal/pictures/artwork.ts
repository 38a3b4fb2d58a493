/** The fixed pictures by file name, without extension. */
import { discoverArtwork } from './discover'
import { festive } from './festive'
import { findingArtwork } from './finding'
import { glyph } from './icons'
import { marketArtwork } from './market'
import { planAdvice } from './plan-advice'
import { skyline } from './scenery'
import { BOLD, circle, dot, type Drawing, ellipse, line, path, rect, text, wash } from './svg'

/**
 * The fit defaults to "contain", which suits icons and buttons; backgrounds pass "cover" or
 * "stretch" instead.
 */
const drawing = (width: number, height: number, body: string, fit: Drawing['fit'] = 'contain'): Drawing => ({
  width,
  height,
  body,
  fit,
})

/** A pale house with a badge that shows the reason, such as "no results". */
const placeholder = (badge: string) =>
  drawing(
    200,
    160,
    ellipse(100, 138, 84, 9, '#e9edf4') +
      skyline(24, 136, 6, '#e9edf4') +
      path('M62 138V84l38-30 38 30v54z', '#fff') +
      line('M62 86v52h76V86', '#d3dbe7') +
      line('M54 90l46-37 46 37', '#b3c2d6', 7) +
      path('M89 138v-22a11 11 0 0 1 22 0v22z' + dot(100, 86, 6), '#d3dfee') +
      path(dot(50, 130, 10) + dot(38, 134, 6) + dot(152, 131, 9), '#bcd9b6') +
      badge,
  )

/**
 * The icon is centred on the disc: 136 + 24 / 2 = 148 and 36 + 24 / 2 = 48. Both have to move
 * together. The position is that of the placeholder's top right corner, where the result is drawn
 * last and so lies on top.
 */
const badge = (name: string, colour: string) => circle(148, 48, 19, colour) + glyph(name, 136, 36, 24, '#fff')

/**
 * Later shapes cover earlier ones, so the ribbon comes first and its upper end disappears behind
 * the disc. The radii 13 and 10 leave a rim 3 units wide.
 */
const medal = (place: number, rim: string, centre: string) =>
  drawing(
    28,
    40,
    path('M6 22h16v17l-8-5-8 5z', '#e2574c') +
      circle(14, 15, 13, rim) +
      circle(14, 15, 10, centre) +
      text(14, 20, 14, '#fff', String(place), BOLD),
  )

/**
 * The last two digits of the eight-digit colours are the opacity: 14 is 20 of 255, about 8 %,
 * which keeps the decoration faint behind the page's own content.
 */
const cardHead = (name: string) =>
  drawing(
    315,
    180,
    wash(315, 180, '#f0604f', '#dd2222', true) +
      circle(270, 30, 80, '#ffffff14') +
      skyline(4, 180, 12, '#ffffff1c') +
      glyph(name, 232, 96, 62, '#ffffff70'),
    'cover',
  )

const strip = (from: string, to: string) =>
  drawing(
    345,
    70,
    wash(345, 70, from, to, true) + circle(300, 0, 56, '#ffffff14') + skyline(190, 96, 6, '#ffffff14'),
    'cover',
  )

/**
 * The note uses the same ink as the title at 75 % opacity, so one colour per notice is enough. The
 * icon shares the disc's centre: 278 + 18 = 296 and 22 + 18 = 40.
 */
const notice = (from: string, to: string, ink: string, name: string, title: string, note: string) =>
  drawing(
    345,
    80,
    wash(345, 80, from, to, true, 8) +
      circle(296, 40, 29, '#ffffff80') +
      glyph(name, 278, 22, 36, ink) +
      text(18, 36, 18, ink, title, 'font-weight="700"') +
      text(18, 58, 12, ink, note, 'opacity=".75"'),
    'cover',
  )

/**
 * Both discs and the icon share the centre (316, 92); the icon starts at 284 and 60 because half
 * its size is 32.
 */
const nightBanner = (from: string, to: string, name: string) =>
  drawing(
    375,
    170,
    wash(375, 170, from, to, true) +
      circle(316, 92, 88, '#ffffff0a') +
      circle(316, 92, 54, '#ffffff0d') +
      skyline(4, 186, 15, '#ffffff0d') +
      glyph(name, 284, 60, 64, '#f3c596'),
    'cover',
  )

/**
 * The radius 23 is half the height of 46, which gives the button fully round ends. The words are
 * centred at 172.5, half the width.
 */
const goldButton = (words: string) =>
  drawing(345, 46, wash(345, 46, '#fbe0bd', '#eab57c', true, 23) + text(172.5, 28.5, 16, '#582d07', words, BOLD))

/**
 * The icon fills the whole 24 by 24 drawing, without a margin.
 */
const symbol = (name: string, colour: string, filled = false) => drawing(24, 24, glyph(name, 0, 0, 24, colour, filled))

/** An icon in the grid of a project's page. */
const entry = (name: string, colour: string) =>
  drawing(40, 36, rect(0, 0, 40, 36, `${colour}17`, 12) + glyph(name, 9, 7, 22, colour))

const vip = (ground: string, ink: string) =>
  drawing(32, 18, rect(0, 0, 32, 18, ground, 4) + text(16, 13.2, 11.5, ink, 'VIP', BOLD))

/**
 * The values are functions, so a picture is drawn when it is asked for rather than at import. With
 * equal names the later entry wins: the spread groups replace entries above them, and entries
 * below replace those of the groups.
 */
const ARTWORK: Record<string, () => Drawing> = {
  empty: () => placeholder(badge('search', '#b3c2d6')),
  error: () => placeholder(badge('wifi-off', '#ee9a8c')),
  noneMessage: () => placeholder(badge('message-dots', '#b3c2d6')),
  noneFriend: () => placeholder(badge('user-plus', '#b3c2d6')),
  audioIn: () => symbol('volume', '#101d37'),
  audioOut: () => symbol('volume', '#dd2222'),
  // The pill takes the place of the usual round badge. Its text is centred at 153, which is 124 +
  // 58 / 2. The numeric key is stored as the string "404", so a lookup by file name finds it.
  404: () => placeholder(rect(124, 30, 58, 30, '#ee9a8c', 15) + text(153, 51, 18, '#fff', '404', BOLD)),
  '404_bg': () =>
    drawing(345, 70, wash(345, 70, '#fff4f1', '#ffe4de', true) + skyline(170, 92, 7, '#dd22220f'), 'cover'),
  // The house is filled and then outlined in the same white, which makes it 3 units larger on each
  // side.
  site_logo: () =>
    drawing(
      100,
      100,
      wash(100, 100, '#f0604f', '#dd2222', true, 24) +
        path('M50 27 73 46v27H27V46z', '#fff') +
        line('M50 27 73 46v27H27V46z', '#fff', 6) +
        line('M40 51h20M50 51v16', '#dd2222', 6),
    ),
  no1: () => medal(1, '#ffd66e', '#f2ab27'),
  no2: () => medal(2, '#d5dde9', '#9fadc3'),
  no3: () => medal(3, '#f2c5a0', '#d2915c'),
  // The flap's edge sags to 236 + 76 / 2 = 274 in the middle, as a quadratic curve reaches half
  // the height of its control point. The gold line follows that edge, so both paths have to change
  // together. The lower corners repeat the radius 16 of the background.
  envelope_red_bg: () =>
    drawing(
      300,
      380,
      wash(300, 380, '#f0604f', '#e43b32', false, 16) +
        path('M0 236q150 76 300 0v128q0 16-16 16H16q-16 0-16-16z', '#cf1f1f') +
        line('M1 236q149 76 298 0', '#ffd98e', 3) +
        path(dot(30, 40, 5) + dot(266, 30, 4) + dot(278, 120, 6) + dot(20, 170, 4) + dot(252, 200, 3), '#ffd98e90'),
      'stretch',
    ),
  'red-enter': () =>
    drawing(
      56,
      50,
      rect(9, 1, 38, 48, '#dd2222', 6) +
        path('M9 7q0-6 6-6h26q6 0 6 6v10q-19 13-38 0z', '#f0604f') +
        circle(28, 24, 8, '#ffd98e') +
        text(28, 28, 11, '#cf1f1f', '¥', BOLD),
    ),
  'house-dingyue-bg': () => cardHead('bell-ringing'),
  'house-yuyue-bg': () => cardHead('calendar-check'),
  detail_xianqing: () => entry('file-description', '#dd2222'),
  detail_huxing: () => entry('layout-board-split', '#f08a24'),
  detail_xiance: () => entry('photo', '#239be8'),
  detail_dongtai: () => entry('speakerphone', '#35b34a'),
  detail_dianping: () => entry('message-star', '#7a5af0'),
  detail_shapan: () => entry('building-community', '#e0533d'),
  detail_peitao: () => entry('map-pin', '#2ba6a0'),
  detail_price: () => entry('chart-line', '#eb5a8b'),
  detail_jisuanqi: () => entry('calculator', '#4a7be8'),
  dealbackground: () =>
    drawing(
      375,
      180,
      wash(375, 180, '#f0604f', '#dd2222', true) + circle(330, 20, 96, '#ffffff14') + skyline(4, 196, 15, '#ffffff14'),
      'cover',
    ),
  houseonline: () => strip('#f0604f', '#dd2222'),
  house_hxbg: () =>
    notice('#eaf4fd', '#cfe6f8', '#1d6fa8', 'layout-board-split', '一分钟看懂户型', '朝向、动线、得房率，选房不踩坑'),
  ...findingArtwork,
  ...planAdvice,
  ...marketArtwork,
  ...festive,
  ...discoverArtwork,
  // The shoulders run down to the bottom edge at 100, so the figure looks cut off by the frame
  // rather than floating in it.
  iconmorentouxiang: () =>
    drawing(
      100,
      100,
      rect(0, 0, 100, 100, '#e3e9f2') + path(dot(50, 40, 18) + 'M14 100q2-34 36-34t36 34z', '#b3c2d6'),
      'cover',
    ),
  vip: () => vip('#f3c596', '#582d07'),
  vip_default: () => vip('#c5cedb', '#fff'),
  vip_banner: () => nightBanner('#2f2843', '#46324b', 'diamond'),
  vip_button: () => goldButton('立即升级VIP'),
  upgrade_banner: () => nightBanner('#101d37', '#2b3f6e', 'crown'),
  upgrade_button: () => goldButton('立即申请升级'),
  'vip-h-banner': () =>
    drawing(
      375,
      300,
      wash(375, 300, '#46324b', '#1b1830') +
        circle(330, 40, 96, '#f3c5960f') +
        skyline(0, 300, 15, '#ffffff0d') +
        glyph('crown', 147.5, 36, 80, '#f3c596'),
      'cover',
    ),
  'vip-h-btn': () => goldButton('立即升级'),
  main_member: () => symbol('crown', '#f3c596'),
  // This name and the next give the same picture, so a change to one usually belongs in both.
  main_update_bg: () => strip('#46324b', '#2f2843'),
  main_update_bg_member: () => strip('#46324b', '#2f2843'),
  main_ziyuanbao: () =>
    notice('#fdf0de', '#f6d3a8', '#7a4513', 'package', '超值资源包', '发布、刷新、置顶，按需选购更划算'),
  main_navs_1: () => symbol('diamond', '#d99a14'),
  main_navs_2: () => symbol('calendar-check', '#39b54a'),
  main_navs_3: () => symbol('wallet', '#dd2222'),
  main_navs_4: () => symbol('photo-share', '#239be8'),
  main_navs_5: () => symbol('arrow-bar-to-up', '#7a56f0'),
  marker_red: () => symbol('map-pin', '#dd2222', true),
  // An empty drawing that still has a size, for a marker that takes up space without showing a
  // picture.
  marker_empty: () => drawing(20, 20, ''),
  transport: () => symbol('bus', '#239be8'),
  education: () => symbol('school', '#7a56f0'),
  hospital: () => symbol('building-hospital', '#dd2222'),
  shop: () => symbol('shopping-bag', '#f08a1c'),
  food: () => symbol('tools-kitchen-2', '#39b54a'),
}

/** The badges of the roles are named `main_<account type>_<role key>`. */
const ROLE_BADGE = /^main_(member|agent|adviser|agency|company|admin|resident)_/

/**
 * Named entries come first, then the role badges, which all share one crown. A name such as
 * main_agent_x gets the crown, whereas main_navs_9 matches neither and gives undefined.
 */
export function artwork(name: string): Drawing | undefined {
  // The own-property check keeps names such as "constructor" from reaching what the object
  // inherits, which would then be called as if it were a picture.
  if (Object.hasOwn(ARTWORK, name)) return ARTWORK[name]!()
  return ROLE_BADGE.test(name) ? symbol('crown', '#f3c596') : undefined
}
