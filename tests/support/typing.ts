/** Types into the focused field as phones do, unlike `fill` and `keyboard`. */
import type { App } from './app'

const key = (app: App, name: string) =>
  // Keyboards that compose words report this code for every key.
  app.devTools.send('Input.dispatchKeyEvent', { type: 'rawKeyDown', key: name, windowsVirtualKeyCode: 229 })

/** Composes a word: it is in the field and underlined, but the keyboard can still replace it. */
export async function compose(app: App, word: string) {
  await key(app, 'Unidentified')
  const cursor = word.length
  await app.devTools.send('Input.imeSetComposition', { text: word, selectionStart: cursor, selectionEnd: cursor })
}

/** Replaces the composed word with one that the user selects with the Enter key. */
export async function takeOver(app: App, word: string) {
  await key(app, 'Enter')
  await paste(app, word)
}

export const paste = (app: App, text: string) => app.devTools.send('Input.insertText', { text })

/** Types a word like Android's keyboard, which composes the word and sends a key event for each letter. */
export async function typeOnAndroid(app: App, word: string) {
  for (let length = 1; length <= word.length; length++) await compose(app, word.slice(0, length))
  await paste(app, word)
}

/** Returns a phone number as iPhones copy it from the contacts: between two invisible marks. */
export const fromContacts = (phone: string) => `\u202D${phone}\u202C`
