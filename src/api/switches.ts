/**
 * Functions for values that switch something on or off, such as the site's settings. A missing value counts neither as
 * on nor as off.
 */

const equals = (value: unknown, number: number) =>
  ['string', 'number', 'boolean'].includes(typeof value) && Number(value) === number

/** Whether a value means "on": 1, "1" or true. */
export const isOn = (value: unknown) => equals(value, 1)

/** Whether a value means "off": 0, "0", false or an empty string, which `Number` converts to 0. */
export const isOff = (value: unknown) => equals(value, 0)

/** Whether a setting has a value. The string "0" counts as a value, but the number 0 does not. */
export const isSet = (value: unknown) => Boolean(value)
