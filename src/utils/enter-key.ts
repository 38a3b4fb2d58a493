/**
 * Handles the Enter key in an input field: calls `send`, which sends the text or starts the search.
 *
 * The keyboard may still be composing the last word, which `v-model` does not contain yet. To add this word, put
 * `@compositionstart.capture.stop` on the element around the input. Do not do so for an input whose text is cleaned,
 * because that would interrupt the keyboard.
 */
export function sendOnEnter(event: KeyboardEvent, send: () => unknown) {
  // Ignore an Enter that only selects a Chinese word. Browsers give it this code.
  if (event.keyCode === 229) return
  event.preventDefault()
  void send()
}
