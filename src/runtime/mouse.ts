/** In pixels. A hand moves a little even as it clicks. */
const CLICK = 8

/** With a mouse, dragging stands in for the finger. Unlike a finger it then clicks too, and that click opens nothing. */
export function dragWithMouse() {
  void import('@vant/touch-emulator')
  let pressed = { clientX: 0, clientY: 0 }
  addEventListener('mousedown', (event) => (pressed = event), true)
  addEventListener(
    'click',
    (event) => {
      const { clientX, clientY, detail } = event
      // A click that a key or a script makes has no place.
      if (!detail || Math.hypot(clientX - pressed.clientX, clientY - pressed.clientY) < CLICK) return
      event.stopPropagation()
      event.preventDefault()
    },
    true,
  )
}
