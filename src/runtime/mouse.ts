/** How far the mouse may move during a click, in pixels. */
const CLICK = 8

/** Makes mouse dragging work like touch, and suppresses the click that the browser fires after a drag. */
export function dragWithMouse() {
  void import('@vant/touch-emulator')
  let pressed = { clientX: 0, clientY: 0 }
  addEventListener('mousedown', (event) => (pressed = event), true)
  addEventListener(
    'click',
    (event) => {
      const { clientX, clientY, detail } = event
      // Clicks from the keyboard or a script have no position.
      if (!detail || Math.hypot(clientX - pressed.clientX, clientY - pressed.clientY) < CLICK) return
      event.stopPropagation()
      event.preventDefault()
    },
    true,
  )
}
