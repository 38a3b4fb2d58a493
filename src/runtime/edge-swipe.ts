import { ref } from 'vue'

/** A swipe only opens the previous page if it starts within this distance of the left edge, in CSS pixels. */
const EDGE = 16
/** A swipe only opens the previous page if it is at least this long, as a share of the page's width. */
const ENOUGH = 0.3

/** Lets the user go back to the previous page with a swipe from the left edge. */
export function useEdgeSwipe(possible: () => boolean, finish: () => Promise<unknown>) {
  /** How far the user has dragged the page, in pixels. */
  const offset = ref(0)
  let start: { x: number; y: number; width: number } | undefined

  const listeners = {
    touchstartPassive({ touches: [touch], currentTarget }: TouchEvent) {
      const { left, width } = (currentTarget as HTMLElement).getBoundingClientRect()
      start =
        touch && touch.clientX - left < EDGE && possible() ? { x: touch.clientX, y: touch.clientY, width } : undefined
    },
    touchmovePassive({ touches: [touch] }: TouchEvent) {
      if (!start || !touch) return
      const across = touch.clientX - start.x
      const scrolls = !offset.value && Math.abs(touch.clientY - start.y) > Math.abs(across)
      if (scrolls) start = undefined
      else offset.value = Math.max(across, 0)
    },
    async touchend() {
      if (start && offset.value > start.width * ENOUGH) await finish()
      listeners.touchcancel()
    },
    touchcancel() {
      start = undefined
      offset.value = 0
    },
  }

  return { offset, listeners }
}
