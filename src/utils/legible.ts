/** Small text in and on whatever colours the server names: it reaches a contrast of 4.5 : 1. */
type Rgb = [red: number, green: number, blue: number]

const WHITE: Rgb = [255, 255, 255]
/** The page's ground, the darkest of those under plain text. */
const GROUND: Rgb = [246, 247, 249]

function parse(color: string): Rgb | undefined {
  const digits = /^#([\da-f]{3}|[\da-f]{6})$/i.exec(color)?.[1]
  return digits?.match(digits.length === 3 ? /./g : /../g)?.map((pair) => parseInt(pair.padEnd(2, pair), 16)) as Rgb
}

function brightness(color: Rgb) {
  const [red, green, blue] = color.map((channel) => {
    const part = channel / 255
    return part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4
  }) as Rgb
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue + 0.05
}

const reads = (dark: Rgb, light: Rgb) => brightness(light) / brightness(dark) >= 4.5

/** The colour itself, as dark as the ground asks. */
function darken(color: Rgb, ground: Rgb): string {
  let text = color
  while (!reads(text, ground)) text = text.map((channel) => Math.floor(channel * 0.95)) as Rgb
  return `rgb(${text.join(' ')})`
}

/** The colour of a text that should have this one. The app's own, such as "var(--blue)", are legible as they are. */
export function legible(color: string): string {
  const parsed = parse(color)
  return parsed ? darken(parsed, GROUND) : color
}

/** The colour of a text on this one: white, or else a dark shade of it. */
export function textOn(ground: string): string {
  const parsed = parse(ground)
  return !parsed || reads(parsed, WHITE) ? '#fff' : darken(parsed, parsed)
}
