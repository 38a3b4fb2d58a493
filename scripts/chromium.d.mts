/** Returns the path of Chromium's headless shell, in which the journeys take half as long as in the whole browser. */
export function findShell(): string | undefined

/** Returns the path of the browser for the journeys. */
export function findChromium(): string | undefined
