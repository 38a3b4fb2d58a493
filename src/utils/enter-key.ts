/** Handles the Enter key of a field that sends or searches. */
export function sendOnEnter(event: KeyboardEvent, send: () => unknown) {
  // During text composition (IME) the key selects a word. WebKit has ended the composition by then, so check the key
  // code.
  if (event.isComposing || event.keyCode === 229) return
  event.preventDefault()
  void send()
}
