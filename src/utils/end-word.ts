import { system } from '@/platform/system'

/** The longest time that the keyboard may need to take over its word, in milliseconds. */
const LONGEST_WAIT = 500
/** Some keyboards first remove the word, and insert the final one within this time, in milliseconds. */
const INSERTION_TIME = 50

/** The field in which the keyboard is composing a word. */
let composedIn: HTMLElement | undefined
addEventListener('compositionstart', ({ target }) => (composedIn = target as HTMLElement), true)
addEventListener('compositionend', () => (composedIn = undefined), true)

/**
 * Makes the keyboard take over the word that it is composing. Call this before you empty or replace the text of a field
 * that keeps the focus: on iPhones, the keyboard would otherwise type nothing until the user taps the field again.
 */
export async function endWord() {
  const field = composedIn
  if (!system.isIOS() || !field?.matches(':focus')) return
  const ended = new Promise((resolve) => {
    addEventListener('compositionend', () => setTimeout(resolve, INSERTION_TIME), { capture: true, once: true })
    setTimeout(resolve, LONGEST_WAIT)
  })
  // The word ends when the field loses the focus. Moving the focus to a similar field and back keeps the keyboard open.
  // An iPhone does not notice if the same field loses and gets the focus, and WebKit on Linux needs `blur`.
  const other = field.cloneNode() as HTMLElement
  other.style.cssText = 'position: fixed; opacity: 0'
  field.after(other)
  field.blur()
  other.focus({ preventScroll: true })
  field.focus({ preventScroll: true })
  other.remove()
  await ended
}
