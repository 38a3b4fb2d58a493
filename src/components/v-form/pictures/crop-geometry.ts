export interface Size {
  width: number
  height: number
}

export interface Point {
  x: number
  y: number
}

/** When the cropper opens, the picture is at least this much smaller than the cropper, in pixels. */
const MARGIN = { width: 40, height: 80 }
const ZOOM_PER_POINT = 0.005

/** Converts a length such as "300px" or "600upx" to pixels. 1upx is 1/750 of the screen width. */
export function pointsOf(length: string | undefined, windowWidth: number): number {
  const amount = Number.parseFloat(length ?? '') || 0
  return length?.endsWith('upx') ? (amount * windowWidth) / 750 : amount
}

/** Returns the scale at which the whole picture is visible. Does not enlarge small pictures. */
export function fitRatio(picture: Size, stage: Size): number {
  return Math.min(1, (stage.width - MARGIN.width) / picture.width, (stage.height - MARGIN.height) / picture.height)
}

/** Returns the next multiple of 90 degrees, for the button that turns the picture. */
export const quarterTurn = (degrees: number) => (Math.trunc(degrees / 90) + 1) * 90

/**
 * Returns how much to zoom and rotate a picture when one of two fingers moves from `from` to `to`. The other finger
 * stays at `pivot`.
 */
export function pinch(pivot: Point, from: Point, to: Point): { zoom: number; turn: number } {
  const distance = ({ x, y }: Point) => Math.hypot(x - pivot.x, y - pivot.y)
  const angle = ({ x, y }: Point) => (Math.atan2(y - pivot.y, x - pivot.x) * 180) / Math.PI
  const zoom = ZOOM_PER_POINT * (distance(to) - distance(from))
  // Rotate in the shorter direction: from 170° to -170°, rotate by 20°, not by -340°.
  const turn = ((angle(to) - angle(from) + 540) % 360) - 180
  return { zoom, turn }
}
