/*
 * Draws the banners and backgrounds of the topic pages, along with a few small badges. Each banner
 * passes a title, a note, its colours and its own ornaments to one shared layout, so a change
 * there shows in all five. The layout paints sky, rays and city, fades the lower edge into the
 * page's colour, and only then adds ornaments and lettering. The table holds functions, so a scene
 * is assembled when it is requested.
 */
import { BOLD, circle, line, path, text, type Drawing } from '../svg'
import {
  at,
  cash,
  city,
  coin,
  confetti,
  fade,
  firework,
  gift,
  glow,
  lantern,
  lettering,
  packet,
  rays,
  ribbon,
  scene,
  sky,
  sparks,
} from './ornaments'

/** A banner. Its top is free for the title bar, and it ends in the colour of its page. */
const banner = (title: string, note: string, [dark, light, page = light]: string[], ornaments: string) =>
  scene(
    375,
    230,
    sky(375, 230, dark!, light!),
    at(187.5, 130, rays + glow(150, 0.28)),
    city(230, 66, `${dark}99`),
    fade(196, 34, page!),
    ornaments,
    lettering(188.5, 120, 44, title, dark),
    ribbon(187.5, 150, note),
    sparks([84, 68, 1], [296, 62, 0.8], [24, 120, 0.7], [352, 112, 0.9]),
  )

/**
 * Already placed for a banner of 375 × 230, low at the sides, which keeps the middle free for the
 * title and ribbon.
 */
const presents =
  at(44, 170, gift, 1.4, -12) + at(82, 190, coin, 0.8) + at(334, 168, packet, 1.3, 14) + at(300, 192, cash, 0.9)
/**
 * The triangle runs from -3.5 to 6.5, a little to the right, which makes it look centred.
 */
const playButton =
  circle(0, 0, 16, '#FFFFFF33') + circle(0, 0, 12, 'url(#gold)') + path('M-3.5-6l10 6-10 6z', '#7D41DD')
/**
 * The confetti is seeded by its corner, so the four backgrounds that share this function are
 * identical.
 */
const scattered = () => scene(375, 300, confetti(70, 0, 4, 372, 290))

export const topicPictures: Record<string, () => Drawing> = {
  // With two colours given, the page's colour falls back to the second, so the fade ends in the
  // sky's own lower colour.
  topic_discounts_banner: () => banner('好房特惠季', '热门楼盘 限时优惠', ['#2E3BB5', '#687EFE'], presents),
  topic_comparison_banner: () =>
    banner(
      '热盘大对比',
      '价格 户型 配套一次看清',
      ['#2A0B73', '#591BC4'],
      at(44, 168, firework) + at(334, 164, firework, 1.2),
    ),
  topic_festival_banner: () =>
    banner(
      '新春置业节',
      '新年安新家 好礼享不停',
      ['#8F0F1B', '#E00000'],
      at(62, 56, lantern(56), 0.9) + at(316, 50, lantern(56), 0.9) + presents,
    ),
  topic_video_banner: () =>
    banner(
      '视频看好房',
      '足不出户 实景漫游',
      ['#3F1796', '#7D41DD'],
      at(50, 168, playButton, 1.3, -12) + at(328, 172, playButton, 0.9, 10),
    ),
  // The third colour is the page's: this banner fades to white instead of its lighter blue.
  topic_popularise_banner: () =>
    banner(
      '臻品新盘',
      '一线江景 盛大开放',
      ['#101D37', '#35558F', '#FFFFFF'],
      at(50, 150, firework, 0.8) + at(326, 146, firework),
    ),
  topic_discounts_bg: scattered,
  topic_comparison_bg: scattered,
  topic_festival_bg: scattered,
  topic_video_bg: scattered,
  // Discs of 32, 27 and 23 leave a pale halo of 5 and a metal rim of 4.
  vs: () =>
    scene(
      80,
      80,
      circle(40, 40, 32, '#FFFFFF55'),
      circle(40, 40, 27, 'url(#metal)'),
      circle(40, 40, 23, '#591BC4'),
      text(39, 48, 22, '#FFE9B0', 'VS', `${BOLD} font-style="italic"`),
    ),
  sign_btn: () =>
    scene(
      60,
      60,
      circle(30, 31, 29, '#6B080833'),
      circle(30, 30, 28, 'url(#metal)'),
      circle(30, 30, 25, 'url(#red)'),
      text(30, 28, 14, '#FFF6D6', '立即', BOLD),
      text(30, 43, 14, '#FFF6D6', '报名', BOLD),
    ),
  game_title: () =>
    scene(
      40,
      12,
      line('M1 6h19', '#EFB45A', 1),
      path('M20 6l3-3 3 3-3 3z', '#EFB45A'),
      path('M28 6l5-5 5 5-5 5z', '#EB0D4A'),
    ),
}
