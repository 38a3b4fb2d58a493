/** A site switch is on, off or missing. A missing one is neither on nor off. */

const equals = (value: unknown, number: number) =>
  ['string', 'number', 'boolean'].includes(typeof value) && Number(value) === number

/** 1, true, or a text that reads as 1. */
export const isOn = (value: unknown) => equals(value, 1)

/** 0, false, or a text that reads as 0, the empty one too. */
export const isOff = (value: unknown) => equals(value, 0)

/** Not missing, null, false, the number 0 or the empty text. The text "0" is set. */
export const isSet = (value: unknown) => Boolean(value)
