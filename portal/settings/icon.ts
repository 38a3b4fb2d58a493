/** A line icon in a colour such as "dd2222". */
export const icon = (name: string, color: string) => `/pictures/icon/${name}.svg?color=${color}`

/** The same on a tinted tile, as menus show it. */
export const tile = (name: string, color: string) => `${icon(name, color)}&tile=1`
