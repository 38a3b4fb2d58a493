/**
 * Functions for values that switch something on or off, such as the site's settings. `undefined` and `null` are neither
 * on nor off.
 */

const equals = (value: unknown, number: number) =>
  ['string', 'number', 'boolean'].includes(typeof value) && Number(value) === number

/** Whether a value means "on": 1, "1" or true. */
export const isOn = (value: unknown) => equals(value, 1)

/** Whether a value means "off": 0, "0", false or an empty string. */
export const isOff = (value: unknown) => equals(value, 0)

/** Whether a value is truthy. This includes the string "0", although it means "off". */
export const isSet = (value: unknown) => Boolean(value)
