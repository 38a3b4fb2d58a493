/** The bounding box of a part of a marker, in pixels. */
export type Box = readonly [left: number, top: number, right: number, bottom: number]

export const shifted = ([left, top, right, bottom]: Box, x: number, y: number): Box => [
  left + x,
  top + y,
  right + x,
  bottom + y,
]

export const overlap = (a: Box, b: Box) => a[0] < b[2] && b[0] < a[2] && a[1] < b[3] && b[1] < a[3]

/** Returns the boxes of a rendered marker's callout and pin, relative to its point. */
export function measure(marker: Element) {
  const { x, y } = marker.getBoundingClientRect()
  const [callout, pin] = Array.from(marker.firstElementChild!.children, (part): Box => {
    const { left, top, right, bottom } = part.getBoundingClientRect()
    return shifted([left, top, right, bottom], -x, -y)
  })
  return { callout: callout!, pin: pin! }
}
