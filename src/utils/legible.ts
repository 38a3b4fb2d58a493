type Rgb = [red: number, green: number, blue: number]

/** The light grey of the page background. Text that is readable on light grey is also readable on white. */
const GROUND: Rgb = [246, 247, 249]

/** Parses a hex colour, such as "#ff6600". Returns undefined for any other text. */
function parseHex(color: string): Rgb | undefined {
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

/**
 * Darkens a colour by one step. Of its red, green and blue parts, the strongest is reduced least, because orange would
 * otherwise turn brown.
 */
function darken(color: Rgb) {
  const strongest = Math.max(...color)
  return color.map((channel) => Math.floor(channel * (0.89 + 0.08 * (channel / strongest)))) as Rgb
}

/** Darkens a colour until it is readable, both as the colour of a text and as the background of a white text. */
export function legible(color: string): string {
  let text = parseHex(color)
  // Only hex colours can be darkened. Return any other colour unchanged, such as the app's own "var(--blue)".
  if (!text) return color
  while (brightness(GROUND) / brightness(text) < 4.5) text = darken(text)
  return `rgb(${text.join(' ')})`
}
