import { execFile, execFileSync, spawnSync } from 'node:child_process'
import { createHash } from 'node:crypto'
import { cpSync, existsSync, mkdirSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs'
import { join, relative } from 'node:path'
import { fileURLToPath } from 'node:url'
import { promisify } from 'node:util'
import { loadEnv } from 'vite'
import { refuse } from './refuse'

/** "example" is the release build with the settings of `.env.example`, for the tests. */
type BuildMode = 'demo' | 'bench' | 'production' | 'example'

export const projectRoot = fileURLToPath(new URL('..', import.meta.url))

/** The files that a build depends on, besides its settings. */
const INPUTS = ['src', 'public', 'scripts', 'index.html', 'vite.config.ts', 'tsconfig.json', 'package-lock.json']
/** The bench build also contains the tests' own pages, which show single components. */
const BENCH_INPUTS = ['tests/bench']

function filesUnder(path: string): string[] {
  if (!existsSync(path)) return []
  if (!statSync(path).isDirectory()) return [path]
  return readdirSync(path).flatMap((name) => filesUnder(join(path, name)))
}

function fingerprint(mode: BuildMode): string {
  const inputs = mode === 'bench' ? [...INPUTS, ...BENCH_INPUTS] : INPUTS
  const hash = createHash('sha256').update(JSON.stringify(loadEnv(mode, projectRoot)))
  for (const file of inputs.flatMap((input) => filesUnder(join(projectRoot, input))).sort()) {
    hash.update(`\0${relative(projectRoot, file)}\0`).update(readFileSync(file))
  }
  return hash.digest('hex')
}

/** Builds the app from the project's files in `folder`, into `dist/` there. */
async function build(folder: string, mode: BuildMode) {
  // New process, because the test runner sets NODE_ENV to "test", which would result in a development build.
  const { stderr } = await promisify(execFile)(
    process.execPath,
    [join(projectRoot, 'node_modules/vite/bin/vite.js'), 'build', '--mode', mode, '--logLevel', 'warn'],
    { cwd: folder, env: { ...process.env, NODE_ENV: 'production' } },
  )
  process.stderr.write(stderr)
}

/** Builds the app unless its last build is still current, and returns the folder that holds it. */
export async function buildIfChanged(mode: BuildMode): Promise<string> {
  const output = join(projectRoot, 'dist', mode)
  const stamp = `${output}.fingerprint`
  const current = fingerprint(mode)
  if (existsSync(output) && existsSync(stamp) && readFileSync(stamp, 'utf8') === current) return output

  console.log(`Building the app (${mode}) …`)
  rmSync(stamp, { force: true })
  await build(projectRoot, mode)
  writeFileSync(stamp, current)
  return output
}

/** Builds the demo as it was at a commit, but with the current libraries, and returns the folder that holds it. */
export async function buildCommit(commit: string): Promise<string> {
  const revision = spawnSync('git', ['rev-parse', '--verify', '--short=12', `${commit}^{commit}`], { encoding: 'utf8' })
  if (revision.status) refuse(`There is no commit "${commit}".`)
  const hash = revision.stdout.trim()
  const output = join(projectRoot, 'dist', `before-${hash}`)
  if (existsSync(output)) return output

  console.log(`Building the app (${hash}) …`)
  // Build inside the project, so that Node.js finds the libraries. Windows only lets administrators create a link. The
  // development server does not watch this folder, so it does not reload the page.
  const source = join(projectRoot, 'dist/.vite', `source-${hash}`)
  // An interrupted build leaves its files behind.
  rmSync(source, { recursive: true, force: true })
  mkdirSync(source, { recursive: true })
  const files = execFileSync('git', ['archive', hash], { cwd: projectRoot, maxBuffer: Infinity })
  execFileSync('tar', ['-xf', '-'], { cwd: source, input: files })
  await build(source, 'demo')
  cpSync(join(source, 'dist/demo'), output, { recursive: true })
  rmSync(source, { recursive: true })
  return output
}
