/** For a field of several lines whose Enter key sends, as the keyboard says. */
export function sendOnEnter(event: KeyboardEvent, send: () => unknown) {
  // While an input method composes, the key picks a word.
  if (event.isComposing) return
  event.preventDefault()
  void send()
}
