/** Handles the Enter key in an input field: calls `send`, which sends the text or starts the search. */
export function sendOnEnter(event: KeyboardEvent, send: () => unknown) {
  // While the user composes a Chinese word, Enter only confirms that word. WebKit has already ended the composition at
  // this point, so also check the key code.
  if (event.isComposing || event.keyCode === 229) return
  event.preventDefault()
  void send()
}
