/** Small text in whatever colours the server names, and white text on them: it reaches a contrast of 4.5 : 1. */
type Rgb = [red: number, green: number, blue: number]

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

/** A step. The weaker channels fade faster, since an orange that is only darker is brown. */
function darken(color: Rgb) {
  const strongest = Math.max(...color)
  return color.map((channel) => Math.floor(channel * (0.89 + 0.08 * (channel / strongest)))) as Rgb
}

/**
 * The colour of a text that should have this one, or of the ground under a white text. The app's own, such as
 * "var(--blue)", are legible as they are.
 */
export function legible(color: string): string {
  let text = parse(color)
  if (!text) return color
  while (brightness(GROUND) / brightness(text) < 4.5) text = darken(text)
  return `rgb(${text.join(' ')})`
}
