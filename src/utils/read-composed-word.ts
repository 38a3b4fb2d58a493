/**
 * Adds the word that the keyboard is still composing to the value of `v-model`, but does not end the word, unlike
 * `endWord`. Call this when a button uses the typed text, because the input keeps the focus if the user taps a button on
 * an iPhone.
 */
export function readComposedWord() {
  const input = document.activeElement
  // `v-model` also reads the input when it changes, not only at the end of a word.
  if (input?.matches('input, textarea')) input.dispatchEvent(new Event('change'))
}
