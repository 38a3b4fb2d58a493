import { readFile } from 'node:fs/promises'
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http'
import { isIP, isIPv6, type AddressInfo } from 'node:net'
import { hostname } from 'node:os'
import { extname, join, posix } from 'node:path'
import { Writable } from 'node:stream'
import { buffer } from 'node:stream/consumers'
import { promisify } from 'node:util'
import { gzip } from 'node:zlib'
import { createPortal, handles, type Portal } from '.'

const LOOPBACK = '127.0.0.1'

const compress = promisify(gzip)
/** The compressed files of the app. They never become stale, because their names change with their contents. */
const compressed = new Map<string, ReturnType<typeof compress>>()

function compressOnce(name: string, body: Buffer) {
  const known = compressed.get(name) ?? compress(body)
  compressed.set(name, known)
  return known
}

const contentTypes: Record<string, string> = {
  '.css': 'text/css; charset=utf-8',
  '.html': 'text/html; charset=utf-8',
  '.ico': 'image/x-icon',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json',
  '.mp4': 'video/mp4',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.webm': 'video/webm',
  '.webp': 'image/webp',
  '.woff2': 'font/woff2',
}

/** Returns a file of the built app. A path without an extension is a page of the app. */
async function appFile(root: string, pathname: string): Promise<Response> {
  // Normalized after the leading slash, so that no path can leave the root folder.
  const name = extname(pathname) ? posix.normalize(decodeURIComponent(pathname).replaceAll('\\', '/')) : '/index.html'
  const content = await readFile(join(root, name)).catch(() => undefined)
  if (!content) return new Response('Not found', { status: 404 })
  return new Response(content, {
    headers: {
      'content-type': contentTypes[extname(name)] ?? 'application/octet-stream',
      'cache-control': name.startsWith('/assets/') ? 'public, max-age=31536000, immutable' : 'no-cache',
    },
  })
}

async function toRequest(incoming: IncomingMessage): Promise<Request> {
  const { method, url, headers } = incoming
  const body = await buffer(incoming)
  return new Request(`${headers['x-forwarded-proto'] === 'https' ? 'https' : 'http'}://${headers.host}${url}`, {
    method,
    headers: Object.entries(headers).map(([name, value]): [string, string] => [name, String(value)]),
    body: body.length ? new Uint8Array(body) : undefined,
  })
}

/** Sends a response. Text is compressed; of other files, media players can request a range. */
async function send(response: Response, { url = '', headers }: IncomingMessage, outgoing: ServerResponse) {
  let body = Buffer.from(await response.arrayBuffer())
  outgoing.statusCode = response.status
  response.headers.forEach((value, name) => outgoing.setHeader(name, value))

  if (/text|json|svg/.test(response.headers.get('content-type') ?? '')) {
    outgoing.setHeader('vary', 'accept-encoding')
    if (body.length > 1024 && headers['accept-encoding']?.includes('gzip')) {
      const isLasting = response.headers.get('cache-control')?.includes('immutable')
      body = await (isLasting ? compressOnce(url, body) : compress(body))
      outgoing.setHeader('content-encoding', 'gzip')
    }
  } else if (response.status === 200) {
    outgoing.setHeader('accept-ranges', 'bytes')
    const [, from, to] = /^bytes=(\d*)-(\d*)$/.exec(headers.range ?? '') ?? []
    if (from || to) {
      const first = from ? Number(from) : Math.max(0, body.length - Number(to))
      const last = Math.min(from && to ? Number(to) : Infinity, body.length - 1)
      outgoing.statusCode = first <= last ? 206 : 416
      outgoing.setHeader('content-range', `bytes ${first <= last ? `${first}-${last}` : '*'}/${body.length}`)
      body = body.subarray(first, last + 1)
    }
  }
  outgoing.setHeader('content-length', body.length).end(body)
}

/** Streams events until one side closes the connection. */
async function relay({ body, headers }: Response, outgoing: ServerResponse) {
  outgoing.writeHead(200, Object.fromEntries(headers))
  await body?.pipeTo(Writable.toWeb(outgoing)).catch(() => {})
}

async function exchange(answer: Portal, incoming: IncomingMessage, outgoing: ServerResponse) {
  try {
    const response = await answer(await toRequest(incoming))
    // Send a part of the response before closing. Browsers silently retry a request if the connection closes before the
    // response has started.
    if (response.type === 'error') outgoing.writeHead(200, { 'content-length': 2 }).write(' ', () => outgoing.destroy())
    else if (response.headers.get('content-type') === 'text/event-stream') await relay(response, outgoing)
    else await send(response, incoming, outgoing)
  } catch {
    outgoing.writeHead(400).end()
  }
}

/**
 * Whether the request may come from a page of another site, in the browser of a user who can reach the demo. The domain
 * of that site can even point to this machine (DNS rebinding), so only IP addresses and the machine's own names are
 * trusted.
 */
function isForeign({ url, headers }: Request, ownNames: string[]): boolean {
  const asked = new URL(url)
  const isOwnName = ownNames.includes(asked.hostname) || isIP(asked.hostname.replace(/^\[|\]$/g, ''))
  const origin = headers.get('origin')
  return !isOwnName || (origin !== null && origin.replace(/^https?:\/\//, '') !== asked.host)
}

/**
 * Creates a portal as middleware in front of another server, such as Vite's. Its controls need no login and the demo's
 * accounts are public, so pages of other sites can only load its pictures.
 */
export function portalMiddleware(host = LOOPBACK) {
  const answer = createPortal()
  const ownNames = ['localhost', hostname(), host].map((name) => name.toLowerCase())
  const portal: Portal = async (request) =>
    /^\/(api|chat|demo)\//.test(new URL(request.url).pathname) && isForeign(request, ownNames)
      ? new Response("The demo's portal answers only at this machine's own name or address", { status: 403 })
      : answer(request)

  return (incoming: IncomingMessage, outgoing: ServerResponse, next: () => void) => {
    if (handles(incoming.url?.split('?')[0] ?? '', incoming.headers['sec-fetch-dest'] === 'iframe'))
      void exchange(portal, incoming, outgoing)
    else next()
  }
}

/**
 * Serves a portal and the built app in the folder `root`. Port 0 uses any free port. By default only this machine can
 * connect, because the demo's controls need no login.
 */
export async function serve({ root, port, host = LOOPBACK }: { root: string; port: number; host?: string }) {
  const portal = portalMiddleware(host)
  const app: Portal = (request) => appFile(root, new URL(request.url).pathname)
  const server = createServer((incoming, outgoing) =>
    portal(incoming, outgoing, () => void exchange(app, incoming, outgoing)),
  )
  await new Promise<void>((resolve, reject) => server.once('error', reject).listen(port, host, resolve))
  const name = [LOOPBACK, '0.0.0.0', '::'].includes(host) ? 'localhost' : isIPv6(host) ? `[${host}]` : host

  return {
    url: `http://${name}:${(server.address() as AddressInfo).port}`,
    close: () =>
      new Promise<void>((resolve) => {
        server.close(() => resolve())
        server.closeAllConnections()
      }),
  }
}
