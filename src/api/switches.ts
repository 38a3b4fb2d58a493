/**
 * Functions for values that switch something on or off, such as the site's settings. A missing value counts neither as
 * on nor as off.
 */

const equals = (value: unknown, number: number) =>
  ['string', 'number', 'boolean'].includes(typeof value) && Number(value) === number

/** Whether a value means "on": 1, "1" or true. */
export const isOn = (value: unknown) => equals(value, 1)

/** Whether a value means "off": 0, but also "0", false or an empty string, because `equals` converts them to 0. */
export const isOff = (value: unknown) => equals(value, 0)

/**
 * Whether a setting has a value. Undefined, null, false, 0 and an empty string do not count as a value, but the string
 * "0" does.
 */
export const isSet = (value: unknown) => Boolean(value)
