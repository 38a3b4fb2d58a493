/** A click counts as a drag if the mouse has moved at least this far, in pixels. */
const DRAG = 8

/**
 * Makes dragging with the mouse work like a touch gesture. Suppresses the click that the browser fires after a drag.
 */
export function dragWithMouse() {
  void import('@vant/touch-emulator')
  let pressed = { clientX: 0, clientY: 0 }
  addEventListener('mousedown', (event) => (pressed = event), true)
  addEventListener(
    'click',
    (event) => {
      const { clientX, clientY, detail } = event
      // Do not suppress clicks from the keyboard or a script. They have no position, and their `detail` is 0.
      if (!detail || Math.hypot(clientX - pressed.clientX, clientY - pressed.clientY) < DRAG) return
      event.stopPropagation()
      event.preventDefault()
    },
    true,
  )
}
