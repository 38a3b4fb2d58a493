/*
 * Builds the pictures of the games, their dialogs and prizes by placing shared ornaments in
 * scenes. Bodies are plain SVG strings drawn around 0, 0, and `at` moves, scales and turns them.
 * Many of them refer to gradients by id, so they need `scene`, which adds the definitions. The
 * constants at the top are built once on loading, while the exported table holds functions that
 * assemble a picture on demand. Within a scene, later parts cover earlier ones.
 */
import { BOLD, circle, line, path, rect, repeat, text, type Drawing } from '../svg'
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
  gradient,
  lantern,
  lettering,
  packet,
  polar,
  rays,
  ribbon,
  scene,
  sky,
  sparks,
  trophy,
} from './ornaments'

/** A scene that is split into two pictures: the banner, and the background of the wheel below it. */
const fair =
  rect(0, 0, 375, 412, '#E54314') +
  sky(375, 230, '#C2181B', '#E54314') +
  at(187.5, 246, rays + glow(170), 1.1) +
  fade(300, 112, '#E54314') +
  confetti(8, 6, 96, 56, 70) +
  confetti(8, 314, 96, 56, 70) +
  sparks([72, 18, 0.9], [304, 66, 0.8], [22, 200, 1], [356, 186, 0.9])

/**
 * Placed in the coordinates of the whole fair, 412 high, so it must be shifted together with
 * `fair`.
 */
const stand =
  '<path d="M130 370h115l22 42H108z" fill="#B5161A" stroke="#F6BE55" stroke-width="2"/>' +
  at(40, 366, gift, 1.45, -10) +
  at(78, 386, cash, 0.8) +
  at(336, 366, packet, 1.35, 14) +
  at(304, 385, cash, 0.95) +
  at(20, 312, cash, 0.65) +
  at(358, 306, cash, 0.55)

/**
 * Even bulbs are bright and odd ones dim. A closed ring therefore needs an even number of them, or
 * two alike would meet where it closes.
 */
const bulb = (k: number) => glow(8, k % 2 ? 0.4 : 0.9) + circle(0, 0, 3.2, k % 2 ? '#FFC95C' : '#FFFBEA')

/** Bulbs along the four sides of the grid's board. */
const garland = repeat(4, (side) =>
  at(
    172.5,
    172.5,
    repeat(10, (k) => at(-144 + k * 32, -160, bulb(k))),
    1,
    side * 90,
  ),
)

/** A raised key on the board. */
const key = (top: string, bottom: string, edge: string) =>
  scene(94, 94, gradient('key', [top, bottom]), rect(0, 0, 94, 94, edge, 12), rect(0, 0, 94, 89, 'url(#key)', 12))

/**
 * The label's y is a baseline, so it lies 5.5 below the button's centre.
 */
const go = (fill: string, ink: string) => scene(44, 44, circle(22, 22, 20, fill), text(22, 27.5, 15, ink, 'GO', BOLD))

/** The header of a dialog. It ends in the colour of the dialog's paper. */
const dialog = (ornament: string) =>
  scene(
    300,
    130,
    sky(300, 130, '#C2181B', '#F0503A'),
    at(150, 62, rays + glow(70)),
    confetti(18, 6, 6, 288, 64),
    path('M0 78q150 44 300 0v53H0z', '#FFFAEE'),
    line('M0 78q150 44 300 0', '#F6BE55', 3),
    at(150, 58, ornament),
  )

/**
 * Each prize is drawn around 0, 0 and has to stay within 20 units of it: the large pictures scale
 * it by 3 from the centre of a square of 120, which leaves 60 on each side.
 */
const PRIZES = {
  phone:
    rect(-10, -17, 20, 34, '#22335A', 4) +
    rect(-8, -15, 16, 30, '#80B5FE', 2.5) +
    path('M-8 6Q0-6 8-2v14.5Q8 15 5.5 15h-11Q-8 15-8 12.5z', '#F9B7A8') +
    rect(-3, -14, 6, 1.8, '#22335A', 1),
  blossom:
    repeat(5, (k) => circle(...polar(8, k * 72), 6.4, '#F9A08C')) +
    circle(0, 0, 7, '#FFD9CC') +
    circle(0, 0, 3.8, 'url(#gold)'),
  coupon:
    path(
      'M-15-11h30a3 3 0 0 1 3 3v4a4 4 0 0 0 0 8v4a3 3 0 0 1-3 3h-30a3 3 0 0 1-3-3V4a4 4 0 0 0 0-8v-4a3 3 0 0 1 3-3',
      'url(#red)',
    ) +
    line('M7-8V8', '#FFE2A0', 1, 'stroke-dasharray="2 2"') +
    line('M-8-5l4 5 4-5M-4 0v6M-7.5 0h7M-7.5 3h7', '#FFE9B0', 1.4),
  cooker:
    rect(-5, -15, 10, 5, '#B9674A', 2) +
    path('M-16-3q0-9 9-9H7q9 0 9 9z', '#E8957A') +
    path('M-16-3h32V7q0 7-7 7H-9q-7 0-7-7z', '#F6C9B6') +
    rect(-7, 1, 14, 8, '#22335A', 2) +
    circle(-3, 5, 1.3, '#FFD27A') +
    line('M0 5h4', '#fff', 1),
  coins: at(-6, 3, coin, 0.9) + at(6, -3, coin, 0.9),
  cash: at(0, 0, cash, 1.2),
  gift: at(0, 1, gift),
  packet,
}

/**
 * The keys are file names without extension. They are merged with those of votes and topics into
 * one object, in which these win if a name occurs twice.
 */
export const gamePictures: Record<string, () => Drawing> = {
  // Only the top 100 units of `fair` fit into this height; the rest falls outside.
  game_bg_0: () =>
    scene(
      375,
      100,
      fair,
      at(30, 40, lantern(40)),
      at(345, 40, lantern(40)),
      lettering(188.5, 52, 37, '转出好运来'),
      ribbon(187.5, 77, '新年看房 好礼相送'),
    ),
  // Moved up by 100, the fair continues where the banner stops, and 412 - 100 gives the height of
  // 312. Changing one height or the shift alone would break the seam.
  game_bg2: () => scene(375, 312, at(0, -100, fair + stand)),
  // The 24 bulbs at 15 degrees close the circle. Their radius of 134.5 is midway between the red
  // disc's 142 and the inner rim's 127.
  game_7: () =>
    scene(
      292,
      292,
      circle(146, 146, 146, 'url(#metal)') + circle(146, 146, 142, 'url(#packet)'),
      at(
        146,
        146,
        repeat(24, (k) => at(...polar(134.5, k * 15), bulb(k))),
      ),
      circle(146, 146, 127, 'url(#metal)') + circle(146, 146, 123, '#FFFAEE'),
    ),
  // The pointer is drawn before the button, whose rim starts at y = 21 and so covers the pointer's
  // base at 27.
  game_start_bg2: () =>
    scene(
      90,
      106,
      circle(45, 63, 41, '#6B080830'),
      '<path d="M45 4l13 23H32z" fill="url(#red)" stroke="#FFE7A3" stroke-width="2" stroke-linejoin="round"/>',
      circle(45, 60, 39, 'url(#metal)') + circle(45, 60, 33, 'url(#red)'),
      path('M18 48a29.5 29.5 0 0 1 54 0Q45 38 18 48', '#ffffff26'),
    ),
  // The inner shape is inset by 2 on all sides, and its radius is smaller by 2 as well, so the
  // border is equally thick around the ends.
  game_share_bg: () => scene(345, 56, rect(0, 0, 345, 56, '#FFC86D', 28), rect(2, 2, 341, 52, 'url(#paper)', 26)),
  game_go2: () => go('url(#red)', '#FFF6D6'),
  // The fade ends at 140 + 30 = 170, the lower edge, in the sky's last colour, so the city
  // dissolves into it.
  game_bg1: () =>
    scene(
      375,
      170,
      sky(375, 170, '#4A129E', '#8845eb'),
      at(187.5, 100, rays),
      city(170, 48, '#4A129E88'),
      fade(140, 30, '#8845eb'),
      at(60, 30, firework) + at(322, 34, firework, 0.8) + at(46, 122, gift, 1.3, -12) + at(330, 120, coin, 1.2, 12),
      lettering(188.5, 82, 40, '幸运九宫格', '#2A0B73'),
      ribbon(187.5, 112, '新年看房 好礼相送'),
    ),
  // The garland turns about 172.5, half of 345. Its bulbs lie 12.5 from the edge, on the red frame
  // between 3 and 21.
  game_bg3: () =>
    scene(
      345,
      345,
      rect(0, 0, 345, 345, 'url(#metal)', 26),
      rect(3, 3, 339, 339, '#F2543D', 23),
      rect(21, 21, 303, 303, '#5215AE', 15),
      garland,
    ),
  // The face is 5 shorter than the key, so a strip of the edge colour shows below it.
  game_item_bg: () => key('#FFFFFF', '#FFF0F3', '#E3C4F5'),
  game_start_bg: () => key('#FF8A5C', '#EE2F4B', '#B5162F'),
  game_LW: () => scene(44, 44, at(22, 23, gift)),
  game_go: () => go('url(#gold)', '#5215AE'),
  game_bg4: () => dialog(at(0, 0, gift, 2.2)),
  game_bg5: () => dialog(at(0, -2, trophy, 0.95)),
  game_bg6: () => dialog(at(-36, 14, coin, 1.1) + at(36, 14, cash, 1.1) + at(0, 0, packet, 2.1, 8)),
  // The city stands on the lower edge and is faded before the letters and ornaments are added,
  // which therefore stay in full colour.
  envelope_bg: () =>
    scene(
      375,
      160,
      sky(375, 160, '#A30F1A', '#D8261F'),
      at(187.5, 130, rays + glow(140, 0.3)),
      city(160, 51, '#A30F1A99'),
      fade(138, 22, '#D8261F'),
      at(92, 22, firework, 0.8) + at(262, 20, firework, 0.65) + at(32, 42, lantern(42)),
      lettering(188.5, 80, 38, '红包迎新年'),
      ribbon(187.5, 106, '现金红包 等你来拆'),
      at(338, 92, packet, 1.2, 18) + at(312, 118, cash, 0.7) + at(62, 112, cash, 0.8),
      sparks([150, 22, 0.8], [212, 14, 0.6], [310, 56, 0.9], [22, 104, 0.8]),
    ),
  // Drawn large, because the dialog after a win shows them at that size.
  ...Object.fromEntries(
    Object.entries(PRIZES).map(([name, body]) => [`prize_${name}`, () => scene(120, 120, at(60, 60, body, 3))]),
  ),
}
