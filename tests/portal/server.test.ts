/*
 * Runs the real server on a temporary folder and checks what it delivers over HTTP: the app and
 * its assets, byte ranges of a film, and the portal. Other tests check what it refuses, such as
 * paths that lead out of the folder and portal requests from foreign pages. The files and the
 * server are set up while the module loads, because later cases are built from the server's URL,
 * and one server is shared until `afterAll`.
 */
import { mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises'
import { request, type IncomingMessage, type RequestOptions } from 'node:http'
import { hostname, networkInterfaces, tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, expect, test } from 'vitest'
import { serve } from '../../portal/server'

const folder = await mkdtemp(join(tmpdir(), 'portal-'))
const root = join(folder, 'app')
await mkdir(join(root, 'assets'), { recursive: true })
// Lies next to the root, so a path that climbs out would reach an existing file. Otherwise a 404
// would prove nothing.
await writeFile(join(folder, 'secret.json'), '{}')
await writeFile(join(root, 'index.html'), '<title>app</title>')
await writeFile(join(root, 'assets/app-1a2b.js'), 'run();'.repeat(1000))
await writeFile(join(root, 'film.webm'), '0123456789')
/**
 * Port 0 lets the system choose a free port.
 */
const { url, close } = await serve({ root, port: 0 })

/** Resolves to the response's status. Does not use `fetch`, because it normalizes the path and sets its own headers. */
async function statusOf(options: RequestOptions) {
  const response = await new Promise<IncomingMessage>((resolve) => request(url, options, resolve).end())
  return response.resume().statusCode
}

afterAll(() => close().then(() => rm(folder, { recursive: true })))

test("a page's URL returns the app, and its assets are compressed and cacheable", async () => {
  expect(await (await fetch(`${url}/sale/list?shi=3`)).text()).toBe('<title>app</title>')
  const { headers } = await fetch(`${url}/assets/app-1a2b.js`)
  expect(headers.get('content-encoding')).toBe('gzip')
  expect(headers.get('cache-control')).toContain('immutable')
})

// The separators and dots appear plain, encoded and doubly encoded. `%zz` cannot be decoded at
// all, hence 400 instead of 404.
test.each([
  ['/assets/gone.js', 404],
  ['/../secret.json', 404],
  ['/..%2fsecret.json', 404],
  ['/..%5csecret.json', 404],
  ['/%2e%2e/secret.json', 404],
  ['/..%252fsecret.json', 404],
  ['/assets/..%2f..%2fsecret.json', 404],
  ['/pictures/../../secret.json', 404],
  ['/index.html%00.js', 404],
  ['/%zz.js', 400],
])('%s gives no file', async (path, status) => {
  expect(await statusOf({ path })).toBe(status)
})

/**
 * Stays undefined on a machine without an external IPv4 address, and the next test is then
 * skipped.
 */
const outside = Object.values(networkInterfaces())
  .flat()
  .find((each) => each?.family === 'IPv4' && !each.internal)

test.runIf(outside)('other machines reach the demo only when it is opened to them', async () => {
  const fromOutside = (address: string) => fetch(address.replace('localhost', outside!.address))
  await expect(fromOutside(url)).rejects.toThrow('fetch failed')
  const open = await serve({ root, port: 0, host: '0.0.0.0' })
  // Closes the second server even if the request fails.
  expect((await fromOutside(open.url).finally(open.close)).status).toBe(200)
})

const { host, port } = new URL(url)

// Every request goes to the same address, and only the headers differ. A foreign domain that
// resolves to this machine is recognized by its `Host`, even without an `Origin`.
test.each([
  ['no page', { host }, 200],
  ['the demo', { host, origin: url }, 200],
  ['the demo, at its bare address', { host: `127.0.0.1:${port}`, origin: `http://127.0.0.1:${port}` }, 200],
  ['the demo, by IPv6', { host: `[::1]:${port}`, origin: `http://[::1]:${port}` }, 200],
  ['the demo, by the name of this machine', { host: `${hostname()}:${port}` }, 200],
  ['another site', { host, origin: 'https://example.com' }, 403],
  ['another server on this machine', { host, origin: 'http://localhost:3000' }, 403],
  ['a page without an origin', { host, origin: 'null' }, 403],
  ['a domain that points here', { host: `example.com:${port}`, origin: `http://example.com:${port}` }, 403],
  ['a domain that points here, reading', { host: `example.com:${port}` }, 403],
])('a request to the portal by %s is allowed or refused', async (_, headers, status) => {
  expect(await statusOf({ path: '/demo/log', headers })).toBe(status)
  // The detour through `/api/..` must get the same verdict as the direct path.
  expect(await statusOf({ path: '/api/../demo/hang-up', method: 'POST', headers })).toBe(status)
  expect(await statusOf({ path: '/api/plugins', headers })).toBe(status)
  // Pictures are exempt from the check, so every case gets them.
  expect(await statusOf({ path: '/pictures/house/1.svg', headers })).toBe(200)
})

// The film is ten bytes long and each digit equals its offset, so `bytes=-2` gives the last two,
// 89. Offset 20 is past the end.
test.each([
  ['bytes=2-4', 206, '234'],
  ['bytes=7-', 206, '789'],
  ['bytes=-2', 206, '89'],
  ['bytes=20-', 416, ''],
])('a film is served in the range %s', async (range, status, text) => {
  const response = await fetch(`${url}/film.webm`, { headers: { range } })
  expect([response.status, await response.text()]).toEqual([status, text])
})

test('the portal answers on the same port, and can break a connection', async () => {
  const plugins = async () => (await fetch(`${url}/api/plugins`)).json()
  await fetch(`${url}/demo/fault`, { method: 'POST', body: JSON.stringify({ path: 'plugins', drop: true, times: 1 }) })
  // The connection breaks after the headers have arrived, so reading the body fails, not `fetch`
  // itself. The fault applies once, and the next request succeeds.
  await expect(plugins()).rejects.toThrow('terminated')
  expect(await plugins()).toMatchObject({ status: 'success' })
})
