import { mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, expect, test } from 'vitest'
import { serve } from '../../portal/server'

const folder = await mkdtemp(join(tmpdir(), 'portal-'))
const root = join(folder, 'app')
await mkdir(join(root, 'assets'), { recursive: true })
await writeFile(join(folder, 'secret.json'), '{}')
await writeFile(join(root, 'index.html'), '<title>app</title>')
await writeFile(join(root, 'assets/app-1a2b.js'), 'run();'.repeat(1000))
await writeFile(join(root, 'film.webm'), '0123456789')
const { url, close } = await serve({ root, port: 0 })

afterAll(() => close().then(() => rm(folder, { recursive: true })))

test('a page address gets the app; its assets come compressed and for keeps', async () => {
  expect(await (await fetch(`${url}/sale/list?shi=3`)).text()).toBe('<title>app</title>')
  const { headers } = await fetch(`${url}/assets/app-1a2b.js`)
  expect(headers.get('content-encoding')).toBe('gzip')
  expect(headers.get('cache-control')).toContain('immutable')
})

test.each(['/assets/gone.js', '/..%2fsecret.json', '/..%5csecret.json'])('%s is not found', async (path) => {
  expect((await fetch(url + path)).status).toBe(404)
})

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
  await expect(plugins()).rejects.toThrow('terminated')
  expect(await plugins()).toMatchObject({ status: 'success' })
})
