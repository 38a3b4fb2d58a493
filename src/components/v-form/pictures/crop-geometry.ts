export interface Size {
  width: number
  height: number
}

export interface Point {
  x: number
  y: number
}

/** The margin around a picture when the cropper opens. */
const MARGIN = { width: 40, height: 80 }
const ZOOM_PER_POINT = 0.005

/** Converts "300px" or "600upx" (1/750 of the screen width) to screen pixels; 0 for an invalid length. */
export function pointsOf(length: string | undefined, windowWidth: number): number {
  const amount = Number.parseFloat(length ?? '') || 0
  return length?.endsWith('upx') ? (amount * windowWidth) / 750 : amount
}

/** Returns the scale at which a picture fits the stage; at most 1. */
export function fitRatio(picture: Size, stage: Size): number {
  return Math.min(1, (stage.width - MARGIN.width) / picture.width, (stage.height - MARGIN.height) / picture.height)
}

/** Returns the next multiple of 90 degrees, clockwise. */
export const quarterTurn = (degrees: number) => degrees + 90 - (degrees % 90)

/** Returns the zoom and rotation of a finger that moves from `from` to `to` while another one stays at `pivot`. */
export function pinch(pivot: Point, from: Point, to: Point): { zoom: number; turn: number } {
  const distance = ({ x, y }: Point) => Math.hypot(x - pivot.x, y - pivot.y)
  const angle = ({ x, y }: Point) => (Math.atan2(y - pivot.y, x - pivot.x) * 180) / Math.PI
  return { zoom: ZOOM_PER_POINT * (distance(to) - distance(from)), turn: ((angle(to) - angle(from) + 540) % 360) - 180 }
}
