/** The path of Chromium 89, which behaves like the web views of old phones. It only exists on Linux. */
export const oldChromium: string

/** Returns the path of Chromium's headless shell, in which the journeys take half as long as in the whole browser. */
export function findShell(): string | undefined

/** Returns the path of the browser for the journeys. */
export function findChromium(): string | undefined
