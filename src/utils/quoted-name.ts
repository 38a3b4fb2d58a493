const LONGEST = 24
const RIGHT_TO_LEFT = /[\u0590-\u08ff\ufb1d-\ufdff\ufe70-\ufefc\u{10800}-\u{10fff}\u{1e800}-\u{1efff}]/u

/**
 * Returns a name as a question to the user may quote it: on one line, without control characters or quotation marks,
 * and cut if it is long. Names are free text, and one could otherwise hide, reorder or continue the question.
 */
export function quotedName(name = ''): string {
  const letters = [...name.replace(/[\s\p{Cc}\p{Bidi_Control}「」]+/gu, ' ').trim()]
  const text = letters.slice(0, LONGEST).join('') + (letters.length > LONGEST ? '…' : '')
  // "First strong isolate" up to "pop directional isolate".
  return RIGHT_TO_LEFT.test(text) ? `\u2068${text}\u2069` : text
}
