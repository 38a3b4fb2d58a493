/**
 * Takes the focus from the field in which the user is typing. Call this when a button needs the field's `blur` event,
 * because a tap on a button does not cause one on iPhones.
 */
export function leaveField() {
  const field = document.activeElement
  if (field instanceof HTMLInputElement || field instanceof HTMLTextAreaElement) field.blur()
}
