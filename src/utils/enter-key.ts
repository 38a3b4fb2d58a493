/** Handles the Enter key in an input field: calls `send`, which sends the text or starts the search. */
export function sendOnEnter(event: KeyboardEvent, send: () => unknown) {
  // Ignore an Enter that only confirms a Chinese word. In WebKit, only the key code 229 identifies it.
  if (event.isComposing || event.keyCode === 229) return
  event.preventDefault()
  void send()
}
