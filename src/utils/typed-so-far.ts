/**
 * Returns the text of an input while the user types, for a search without a button. `v-model` waits until a word has
 * been taken over, but some keyboards only do that with the next word. Returns undefined for pinyin.
 */
export function typedSoFar(event: Event): string | undefined {
  const { value } = event.target as HTMLInputElement
  const isPinyin = (event as InputEvent).isComposing && /[a-z]/i.test(value)
  return isPinyin ? undefined : value
}
