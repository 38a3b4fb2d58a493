import { existsSync } from 'node:fs'
import { createRequire } from 'node:module'
import { delimiter, join } from 'node:path'
import { fileURLToPath } from 'node:url'

/** Chromium 89, which behaves like the web views of old phones. `prepare.mjs` installs it, but only on Linux. */
export const oldChromium = fileURLToPath(new URL('../dist/chromium-89', import.meta.url))

const SHELL_COMMANDS = ['chromium-headless-shell', 'chrome-headless-shell']
const COMMANDS = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome']

const USUAL_PLACES = [
  '/usr/bin/chromium',
  '/opt/google/chrome/chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
  'C:\\Program Files (x86)\\Google\\Chrome\\Application\\chrome.exe',
]

const folders = (process.env.PATH ?? '').split(delimiter).filter(Boolean)
const onPath = (commands) => commands.flatMap((command) => folders.map((folder) => join(folder, command)))
const firstThere = (paths) => paths.find((path) => path && existsSync(path))

/** Returns the path of Playwright's own browser. The public `executablePath` does not support the headless shell. */
function playwrightPath(name) {
  const { registry } = createRequire(import.meta.url)('playwright-core/lib/coreBundle').registry
  return registry.findExecutable(name).executablePath()
}

export function findShell() {
  return firstThere(onPath(SHELL_COMMANDS)) ?? firstThere([playwrightPath('chromium-headless-shell')])
}

/**
 * Returns the path of a browser: the one in the variable `CHROMIUM`, or else a headless shell, or else a complete
 * browser. An installed one is preferred to Playwright's.
 */
export function findChromium() {
  return (
    process.env.CHROMIUM ||
    findShell() ||
    firstThere([...onPath(COMMANDS), ...USUAL_PLACES, playwrightPath('chromium')])
  )
}
