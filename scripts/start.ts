// Serves the demo: the built app and, on the same port, the demo portal.
import { serve } from '../portal/server'
import { buildIfChanged } from './build'

const port = Number(process.env.PORT || 5173)
/**
 * An empty `HOST` counts as unset, so `serve` gets undefined, not an empty string.
 */
const host = process.env.HOST || undefined
const root = await buildIfChanged('demo')

const { url } = await serve({ root, port, host }).catch((error: NodeJS.ErrnoException) => {
  if (error.code !== 'EADDRINUSE') throw error
  // With the default port this suggests `PORT=5174`, without testing whether that port is free.
  console.error(`Port ${port} is taken. Choose another: PORT=${port + 1} npm start`)
  process.exit(1)
})

/**
 * Asks the running portal over HTTP, so this has to come after `serve` has resolved.
 */
const accounts: Record<string, string>[] = await (await fetch(`${url}/demo/accounts`)).json()

console.log(`\nTenvara is running at ${url}\n`)
for (const { name, phone, password, code } of accounts) {
  if (name === 'member' || name === 'agent') {
    console.log(`  Log in as ${name}: phone ${phone}, password ${password}, SMS code ${code}`)
  }
}
console.log(`  Every other login: ${url}/demo/accounts\n`)
