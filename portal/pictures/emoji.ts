/** The chat's emoji, from the open set Fluent Emoji Flat. */
import { createRequire } from 'node:module'
import sharp from 'sharp'

/**
 * The width and height of the PNG in pixels. The icons are drawn on a grid of 32, so they are
 * rendered at three times that size.
 */
const SIDE = 96

/** The name of each emoji in the set, by the number of its file. There are no files 42 and 91. */
const NAMES = `
  grinning-face-with-smiling-eyes smiling-face-with-smiling-eyes smiling-face-with-heart-eyes shushing-face
  face-blowing-a-kiss flushed-face drooling-face beaming-face-with-smiling-eyes zany-face smiling-face
  face-with-hand-over-mouth winking-face-with-tongue pleading-face face-with-head-bandage astonished-face sneezing-face
  pensive-face crying-face loudly-crying-face face-screaming-in-fear
  angry-face smiling-face-with-sunglasses zipper-mouth-face unamused-face folded-hands smirking-face sleeping-face
  face-with-medical-mask flexed-biceps face-with-rolling-eyes
  thinking-face face-with-symbols-on-mouth face-with-spiral-eyes face-vomiting thumbs-up thumbs-down ok-hand
  oncoming-fist victory-hand clapping-hands
  angry-face-with-horns skull - fire dashing-away red-heart broken-heart heart-with-arrow kiss-mark ring
  gem-stone sun sun-behind-cloud cloud high-voltage cloud-with-rain snowflake two-hearts top-hat crown
  basketball soccer-ball softball tennis pool-8-ball hot-beverage beer-mug clinking-beer-mugs tropical-drink
  fork-and-knife
  hamburger poultry-leg steaming-bowl soft-ice-cream shaved-ice birthday-cake shortcake candy grapes watermelon
  optical-disk mobile-phone telephone television speaker-high-volume muted-speaker bell locked
  magnifying-glass-tilted-left light-bulb
  hammer - bomb water-pistol kitchen-knife pill syringe money-bag yen-banknote credit-card
  video-game mahjong-red-dragon artist-palette clapper-board microphone headphone musical-notes guitar rocket airplane
  locomotive bus automobile taxi police-car bicycle
`
  .trim()
  .split(/\s+/)

/** Resolves to the picture with this file name, or to undefined. */
export async function emojiPicture(file: string): Promise<Buffer | undefined> {
  // An ES module has no `require` of its own, so one is created to load the JSON. Loading waits
  // for the first call, and later calls get the parsed set from Node's module cache.
  const set: { icons: Partial<Record<string, { body: string }>> } = createRequire(import.meta.url)(
    '@iconify-json/fluent-emoji-flat/icons.json',
  )
  // `emoji_5.png` gives 5, which is `flushed-face`. The dashes in `NAMES` hold the places of the
  // absent numbers, so that later names keep their index. A file name that doesn't fit the pattern
  // gives NaN, which finds no name, and a number past the end finds none either.
  const body = set.icons[NAMES[Number(/^emoji_(\d+)\.png$/.exec(file)?.[1])] ?? '']?.body
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 32 32" width="${SIDE}" height="${SIDE}">${body}</svg>`
  // Without a body the string above is never rendered. Each call with one renders the picture
  // anew.
  return body ? sharp(Buffer.from(svg)).png().toBuffer() : undefined
}
