import { ref } from 'vue'

/** A swipe only opens the previous page if it starts within this distance of the left edge, in CSS pixels. */
const EDGE = 16
/** A swipe opens the previous page if it is at least this long, as a share of the page's width. */
const ENOUGH = 0.3
/** A shorter swipe does, too, if the page is at least this fast at its end, in pixels per millisecond. */
const FLICK = 0.3
/** The speed at the end of a swipe is that of its last milliseconds. */
const FLICK_TIME = 80
/** How long a page takes to slide back after an unfinished swipe, in milliseconds. */
const RETURN_TIME = 200

/** Lets the user go back with a swipe from the left edge. While `possible` returns false, the page does not move. */
export function useEdgeSwipe(possible: () => boolean, finish: () => Promise<unknown>) {
  /** How far the user has dragged the page, in pixels. */
  const offset = ref(0)
  let start: { x: number; y: number; width: number } | undefined
  /** The offset at each touch event of the swipe. */
  let track: { offset: number; at: number }[] = []
  let nextFrame = 0

  /** Ends the swipe, and leaves the page where it is. */
  function stop() {
    start = undefined
    cancelAnimationFrame(nextFrame)
  }

  /** Ends the swipe, because another page has opened. */
  function reset() {
    stop()
    offset.value = 0
  }

  function slideBack() {
    stop()
    const from = offset.value
    const duration = matchMedia('(prefers-reduced-motion: reduce)').matches ? 0 : RETURN_TIME
    let begin: number | undefined
    function draw(now: number) {
      begin ??= now
      const rest = now < begin + duration ? 1 - (now - begin) / duration : 0
      offset.value = from * rest ** 2
      if (rest) nextFrame = requestAnimationFrame(draw)
    }
    nextFrame = requestAnimationFrame(draw)
  }

  /** Returns the speed of the page to the right, in pixels per millisecond. */
  function speedAt(now: number) {
    // A slow phone sends few events, so there may be none in the last milliseconds.
    const before = track.findLast(({ at }) => at <= now - FLICK_TIME) ?? track[0]!
    return (offset.value - before.offset) / Math.max(now - before.at, FLICK_TIME)
  }

  const listeners = {
    touchstartPassive({ touches: [touch, second], currentTarget, timeStamp }: TouchEvent) {
      const { left, width } = (currentTarget as HTMLElement).getBoundingClientRect()
      if (!touch || second || touch.clientX - left >= EDGE) return listeners.touchcancel()
      // If the page is still sliding back from the last swipe, the finger holds it where it is.
      stop()
      start = { x: touch.clientX - offset.value, y: touch.clientY, width }
      track = [{ offset: offset.value, at: timeStamp }]
    },
    touchmovePassive({ touches: [touch], timeStamp }: TouchEvent) {
      if (!start || !touch) return
      // A page that is still sliding in cannot be dragged. The swipe then begins when the page has arrived.
      if (!possible()) start = { ...start, x: touch.clientX, y: touch.clientY }
      const across = touch.clientX - start.x
      const scrolls = !offset.value && Math.abs(touch.clientY - start.y) > Math.abs(across)
      if (scrolls) return stop()
      offset.value = Math.max(across, 0)
      track.push({ offset: offset.value, at: timeStamp })
    },
    async touchend({ timeStamp }: TouchEvent) {
      if (!start) return
      const speed = speedAt(timeStamp)
      const isLongEnough = offset.value > start.width * ENOUGH && speed > -FLICK
      start = undefined
      if (isLongEnough || speed >= FLICK) await finish()
      // The user may have touched the page again meanwhile.
      if (!start) slideBack()
    },
    touchcancel() {
      if (start) slideBack()
    },
  }

  return { offset, listeners, slideBack, reset }
}
