/** The path of the browser for the journeys; `scripts/prepare.mjs --browser` sees to it that there is one. */
export function findChromium(): string | undefined
