/** For a field whose Enter key sends or searches, as the keyboard says. */
export function sendOnEnter(event: KeyboardEvent, send: () => unknown) {
  // While an input method composes, the key picks a word. In WebKit the composition has ended by then, and only the
  // old key code tells.
  if (event.isComposing || event.keyCode === 229) return
  event.preventDefault()
  void send()
}
