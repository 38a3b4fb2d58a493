export interface Size {
  width: number
  height: number
}

export interface Point {
  x: number
  y: number
}

/** The room left around a picture when the cropper opens. */
const MARGIN = { width: 40, height: 80 }
const ZOOM_PER_POINT = 0.005

/** The screen points of "300px", or of "600upx" on a screen that is 750 such units wide; 0 for no length. */
export function pointsOf(length: string | undefined, windowWidth: number): number {
  const amount = Number.parseFloat(length ?? '') || 0
  return length?.endsWith('upx') ? (amount * windowWidth) / 750 : amount
}

/** The factor at which a picture fits the stage. It is never enlarged. */
export function fitRatio(picture: Size, stage: Size): number {
  return Math.min(1, (stage.width - MARGIN.width) / picture.width, (stage.height - MARGIN.height) / picture.height)
}

/** The next right angle, clockwise. */
export const quarterTurn = (degrees: number) => degrees + 90 - (degrees % 90)

/** What a finger that moves `from` → `to`, while another rests on `pivot`, adds to the scale and to the rotation. */
export function pinch(pivot: Point, from: Point, to: Point): { zoom: number; turn: number } {
  const distance = ({ x, y }: Point) => Math.hypot(x - pivot.x, y - pivot.y)
  const angle = ({ x, y }: Point) => (Math.atan2(y - pivot.y, x - pivot.x) * 180) / Math.PI
  return { zoom: ZOOM_PER_POINT * (distance(to) - distance(from)), turn: ((angle(to) - angle(from) + 540) % 360) - 180 }
}
