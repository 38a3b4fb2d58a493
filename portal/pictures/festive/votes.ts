/*
 * Builds the pictures of the voting pages by stacking SVG ornaments from back to front. Small
 * helpers each fix one layout (banner, spotlight background, numbered crown, poster ground, plain
 * sheet, quotation mark) and leave only texts, colours or heights open. The table at the end binds
 * those helpers to picture names. Its values are functions, so a picture is drawn when its entry
 * is called and not when the module loads.
 */
import { BOLD, circle, path, rect, text, type Drawing } from '../svg'
import {
  at,
  city,
  confetti,
  fade,
  glow,
  lettering,
  rays,
  ribbon,
  scene,
  sky,
  sparks,
  trophy,
  wreath,
} from './ornaments'

/**
 * Built once on loading and shared by the banners and `vote_confirm`. Both parts are drawn around
 * the same origin, so one `at` moves them together.
 */
const cup = wreath(28, 2.5) + trophy

const banner = (title: string, note: string) =>
  scene(
    375,
    140,
    sky(375, 140, '#8F0F1B', '#D2261F'),
    at(298, 66, rays + glow(80)),
    city(140, 45, '#8F0F1B88'),
    at(298, 70, cup),
    lettering(120, 58, 31, title),
    ribbon(112, 83, note),
    sparks([206, 14, 0.9], [350, 20, 1.2], [16, 18, 0.7], [262, 16, 0.7]),
  )

/** A background with a spotlight. It ends in the colour of its page. */
const stage = (height: number, top: string, bottom: string, page: string) =>
  scene(
    375,
    height,
    sky(375, height, top, bottom),
    at(187.5, 110, rays + glow(130, 0.35)),
    confetti(16, 6, 50, 90, 110),
    confetti(16, 280, 50, 90, 110),
    fade(height - 90, 90, page),
  )

/**
 * The outline's tips lie at (2,8), (18,3) and (34,8), and the three balls sit on or beside them.
 * The band covers the base from x 5 to 31. Move the path and these must follow.
 */
const crown = (place: number, light: string, dark: string) =>
  scene(
    36,
    28,
    path('M5 26 2 8l9 6 7-11 7 11 9-6-3 18z', light),
    circle(2.5, 7, 2.2, dark) + circle(18, 3, 2.4, dark) + circle(33.5, 7, 2.2, dark) + rect(5, 25, 26, 3, dark, 1.5),
    text(18, 23, 12, '#fff', String(place), BOLD),
  )

const posterGround = (height: number, top: string, bottom: string) =>
  scene(320, height, sky(320, height, top, bottom), at(160, 230, rays, 1.3), confetti(14, 0, 0, 320, 60))

const sheet = (colour: string) => scene(290, 488, rect(0, 0, 290, 488, colour, 10))

/**
 * The mark is 12 wide, so the copies at 1 and 16 cover 1 to 13 and 16 to 28 of the 30 units.
 */
const quote = (colour: string) =>
  scene(30, 30, ...[1, 16].map((x) => at(x, 4, path('M0 22V12Q0 2 11 0v4Q6 6 6 11h6v11z', colour))))

export const votePictures: Record<string, () => Drawing> = {
  vote_houses: () => banner('我心中的好房', '为喜欢的楼盘投一票'),
  vote_communities: () => banner('家门口的美好', '为喜欢的小区投一票'),
  vote_people: () => banner('好服务看得见', '为信赖的伙伴投一票'),
  vote_gray_bg: () => scene(345, 64, sky(345, 64, '#F7F5F3', '#FBF0E1')),
  vote_confirm: () => scene(160, 160, at(80, 80, glow(78, 0.7)), confetti(16, 8, 8, 140, 70), at(80, 88, cup, 1.1)),
  // The page colour equals the lower sky colour here, so the fade merges with both. The detail
  // backgrounds below fade to light grey instead.
  vote1_bg: () => stage(360, '#8F0F1B', '#D2261F', '#D2261F'),
  vote1_title: () =>
    scene(
      375,
      110,
      at(187.5, 48, wreath(100, 2.3)),
      lettering(188.5, 60, 36, '人气排行榜'),
      ribbon(187.5, 88, '每一票都算数'),
    ),
  no_1: () => crown(1, '#F6BE3F', '#E0962B'),
  no_2: () => crown(2, '#AEBBD0', '#8C9BB5'),
  no_3: () => crown(3, '#E3A572', '#C7834E'),
  vote_detail_blue_bg: () => stage(300, '#012F6D', '#2A6BD0', '#F5F5F5'),
  vote_detail_red_bg: () => stage(300, '#A30F1A', '#F0503A', '#F5F5F5'),
  vote_poster_blue_bg: () => posterGround(568, '#012F6D', '#2A6BD0'),
  vote_poster_red_bg: () => posterGround(568, '#A30F1A', '#F0503A'),
  vote_poster_dullgrey_bg: () => posterGround(450, '#23232B', '#3D3A42'),
  vote_poster_black_bg: () => sheet('#04122BB3'),
  vote_poster_white_bg: () => sheet('#FFFFFF'),
  iconyinhao: () => quote('#DD2222'),
  iconyinhao_D7B591: () => quote('#D7B591'),
  iconyinhao_582D07: () => quote('#582D07'),
  'gradual_change _bg': () =>
    scene(
      260,
      66,
      '<linearGradient id="shade" x2="0" y2="1"><stop stop-opacity="0"/><stop offset=".4" stop-opacity=".5"/><stop offset="1" stop-opacity=".75"/></linearGradient>',
      rect(0, 0, 260, 66, 'url(#shade)'),
    ),
}
