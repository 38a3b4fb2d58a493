// Installs the npm packages on a machine that only has Node.js, and with --browser also the browsers and fonts for the
// journeys. Uses no packages itself, because it runs before they are installed.
import { spawn, spawnSync } from 'node:child_process'
import { createHash } from 'node:crypto'
import { once } from 'node:events'
import { existsSync, lstatSync, mkdirSync, readFileSync, renameSync, rmSync, statSync, writeFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { brotliDecompressSync } from 'node:zlib'
import { findChromium, findShell, oldChromium } from './chromium.mjs'
import { hasWebKit } from './webkit.mjs'

process.chdir(fileURLToPath(new URL('..', import.meta.url)))

const run = async (command) => (await once(spawn(command, { shell: true, stdio: 'inherit' }), 'exit'))[0] === 0
const outputOf = (command) => spawnSync(command, { shell: true, encoding: 'utf8' }).stdout.trim()
const changedAt = (path) => statSync(path, { throwIfNoEntry: false })?.mtimeMs ?? 0

function stop(reason) {
  console.error(reason)
  process.exit(1)
}

async function installLibraries() {
  // Do not run `npm ci` if `node_modules` is a link, because it would empty the linked folder.
  if (lstatSync('node_modules', { throwIfNoEntry: false })?.isSymbolicLink()) return
  // npm writes this file last, so it is missing or old after an interrupted installation.
  if (changedAt('node_modules/.package-lock.json') >= changedAt('package-lock.json')) return
  console.log('Installing the libraries …')
  // Only log errors: npm would warn about the Node.js version of the phone commands, which check it themselves.
  if (!(await run('npm ci --include=dev --no-audit --no-fund --loglevel=error')))
    stop('The libraries could not be installed.')
}

let isListNew = false

async function aptInstall(packages) {
  if (process.platform !== 'linux' || !outputOf('command -v apt-get')) return
  // Without a terminal, fail instead of waiting for a password.
  const sudo = process.getuid() === 0 ? '' : process.stdin.isTTY ? 'sudo ' : 'sudo -n '
  const apt = `${sudo}env DEBIAN_FRONTEND=noninteractive apt-get -qq`
  console.log(`Installing ${packages} …`)
  isListNew ||= await run(`${apt} update`)
  await run(`${apt} install -y --no-install-recommends ${packages}`)
}

/** Always true on macOS and Windows, which include Chinese fonts. */
const hasChineseFonts = () => process.platform !== 'linux' || outputOf('fc-list :lang=zh family') !== ''

/** Returns true once per package, so that a failed installation does not delay every run. */
function isFirstTry(name) {
  const mark = `dist/${name}.tried`
  if (existsSync(mark)) return false
  mkdirSync('dist', { recursive: true })
  writeFileSync(mark, '')
  return true
}

async function installWebKit() {
  if (!hasWebKit() && isFirstTry('webkit')) await aptInstall('webkit2gtk-driver xvfb')
  if (!hasWebKit()) console.warn('This machine has no WebKit from Debian, so the tour only runs in Chromium.')
}

async function installFonts() {
  if (!hasChineseFonts()) await aptInstall('fontconfig fonts-noto-cjk')
  if (!hasChineseFonts()) console.warn('No Chinese font was found: screenshots will show boxes in place of text.')
}

async function installShell() {
  if (process.env.CHROMIUM || findShell() || (findChromium() && !isFirstTry('headless-shell'))) return
  await aptInstall('chromium-headless-shell')
  if (!findShell()) await run('npx --no-install playwright-core install --only-shell chromium')
}

async function installChromium() {
  await installShell()
  if (!findChromium()) await aptInstall('chromium')
  if (!findChromium()) stop('No Chromium could be installed. Install Chromium or Chrome, or set CHROMIUM to its path.')
}

/** The npm package that contains Chromium 89. It is no dependency of the app, because it has 47 MB. */
const OLD_CHROMIUM = 'chrome-aws-lambda@6.0.0'
const OLD_CHROMIUM_HASH = 'XnFo6AaE5ZYpHYmOmMoj1yCYFeRTx6uFCpJnVuDREWzXevzZvo3gzkyQ6qSKsPW91VGWeQI7wQgnOpW50e+Dzg=='

function installOldChromium() {
  const isSupported = process.platform === 'linux' && process.arch === 'x64'
  if (!isSupported || existsSync(oldChromium) || !isFirstTry('chromium-89')) return
  console.log('Installing Chromium 89 …')
  const archive = `dist/${outputOf(`npm pack ${OLD_CHROMIUM} --pack-destination dist --silent`)}`
  try {
    if (createHash('sha512').update(readFileSync(archive)).digest('base64') !== OLD_CHROMIUM_HASH)
      throw new Error(`${OLD_CHROMIUM} is not the expected file.`)
    const { stdout } = spawnSync('tar', ['-xzOf', archive, 'package/bin/chromium.br'], { maxBuffer: Infinity })
    rmSync(archive)
    const part = `${oldChromium}.part`
    writeFileSync(part, brotliDecompressSync(stdout), { mode: 0o755 })
    const { status } = spawnSync(part, ['--headless', '--no-sandbox', '--disable-gpu', '--dump-dom', 'about:blank'])
    if (status !== 0) throw new Error('Chromium 89 does not start on this system.')
    renameSync(part, oldChromium)
  } catch (error) {
    console.warn(`The tests for old phones are skipped: ${error.message}`)
  }
}

const libraries = installLibraries()
if (process.argv.includes('--browser')) {
  // Install system packages while npm is running. Chromium has to wait, because finding it needs Playwright.
  await installWebKit()
  await installFonts()
  await libraries
  await installChromium()
  installOldChromium()
}
