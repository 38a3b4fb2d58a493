import { computed, reactive, ref } from 'vue'

/** How far the user must drag to get to the next item, in pixels. */
const THRESHOLD = 100
/** A touch is a tap if the finger moves less than this, in pixels. */
const SHORTEST_SWIPE = 10

interface Hooks {
  length(): number
  /** Called when the user drags beyond the first item (-1) or the last one (1). */
  onEnd(side: -1 | 1): void
}

/** The state of a row of screen-wide items. The row follows the finger, and then snaps to one item. */
export function swiperScreen({ length, onEnd }: Hooks) {
  const index = ref(0)
  const offset = ref(0)
  const start = ref<{ x: number; y: number }>()

  const listeners = {
    touchstartPassive({ touches }: TouchEvent) {
      const touch = touches.length === 1 ? touches[0] : undefined
      start.value = touch && { x: touch.clientX, y: touch.clientY }
      offset.value = 0
    },
    touchmovePassive({ touches: [touch] }: TouchEvent) {
      if (!start.value || !touch) return
      const across = touch.clientX - start.value.x
      offset.value = Math.abs(across) > Math.abs(touch.clientY - start.value.y) ? across : 0
    },
    touchend() {
      const dragged = offset.value
      listeners.touchcancel()
      if (Math.abs(dragged) < SHORTEST_SWIPE) return
      const side = dragged < 0 ? 1 : -1
      const neighbour = index.value + side
      if (neighbour < 0 || neighbour >= length()) onEnd(side)
      else if (Math.abs(dragged) > THRESHOLD) index.value = neighbour
    },
    touchcancel() {
      start.value = undefined
      offset.value = 0
    },
  }

  const style = computed(() => ({
    transform: `translateX(calc(${offset.value}px - ${index.value * 100}%))`,
    transition: offset.value ? 'none' : 'transform 300ms',
  }))

  return reactive({ index, style, listeners })
}
