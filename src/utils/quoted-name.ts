const LONGEST = 24
const RIGHT_TO_LEFT = /[\u0590-\u08ff\ufb1d-\ufdff\ufe70-\ufefc\u{10800}-\u{10fff}\u{1e800}-\u{1efff}]/u

/** Cleans a name for a confirmation dialog, because the name could otherwise hide or reorder the text around it. */
export function quotedName(name = ''): string {
  const letters = [...name.replace(/[\s\p{Cc}\p{Bidi_Control}「」]+/gu, ' ').trim()]
  const text = letters.slice(0, LONGEST).join('') + (letters.length > LONGEST ? '…' : '')
  // Put invisible direction marks around a right-to-left name, so that it does not reorder the text around it.
  return RIGHT_TO_LEFT.test(text) ? `\u2068${text}\u2069` : text
}
