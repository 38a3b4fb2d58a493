/** The path of Chromium's headless shell, which walks the journeys in half the time of the whole browser. */
export function findShell(): string | undefined

/** The path of the browser for the journeys; `scripts/prepare.mjs --browser` sees to it that there is one. */
export function findChromium(): string | undefined
