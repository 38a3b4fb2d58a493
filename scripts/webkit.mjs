import { existsSync } from 'node:fs'

/** Debian's, which needs no window of the machine's own. */
export const hasWebKit = () => ['WebKitWebDriver', 'Xvfb'].every((name) => existsSync(`/usr/bin/${name}`))
