/** Returns the path of an outline icon in a colour such as "dd2222". */
export const icon = (name: string, color: string) => `/pictures/icon/${name}.svg?color=${color}`

/** The same with a tinted background, for menus. */
export const tile = (name: string, color: string) => `${icon(name, color)}&tile=1`
