/*
 * Tests the controls that steer the demo portal from outside: its request log, injected faults,
 * settings and reset. A fault is registered first and then applies to later requests for its path,
 * optionally limited by a count or a query. Timing tests race a slowed request against an
 * unrelated one instead of measuring time. Settings are compared as whole documents, so that
 * unexpected changes show up as well.
 */
import { expect, test } from 'vitest'
import type { SettingsDocument } from '../../portal/settings'
import { openPortal } from '../support/portal'

const documentOf = async (portal: ReturnType<typeof openPortal>) =>
  (await (await portal.send('/system_setting.json')).json()) as SettingsDocument

test.each(['/api/v1.0/nothing', '/api/v1.0/plugins', '/api/settings', '/api/v1.0/push/resources'])(
  '%s is no endpoint',
  async (address) => expect((await openPortal().get(address)).code).toBe(4041),
)

// The picture request is missing from the expected log, which lists only the API calls. The
// brackets in `ids[]` disappear and its values become an array, and `user_id` is present only for
// the logged-in caller.
test('the log holds what was asked of the API, in order', async () => {
  const portal = openPortal()
  await portal.send('/api/v1.0/menu/gen?key=mobile&ids[]=1&ids[]=2')
  await portal.send('/pictures/house/1.svg')
  await portal.as('member').post('app-user', { os: 'ios' })
  expect(await portal.get('/demo/log')).toEqual([
    { method: 'GET', path: 'menu/gen', query: { key: 'mobile', ids: ['1', '2'] }, body: {}, status: 200 },
    { method: 'POST', path: 'app-user', query: {}, body: { os: 'ios' }, status: 200, user_id: 1 },
  ])
})

// The columns are the fault, the status it gives and the text of the body. A dropped response has
// status 0 and no text, as a network error has in `fetch`.
test.each([
  [{ status: 500 }, 500, '服务器开小差了'],
  [{ status: 502, body: '<h1>Bad Gateway</h1>' }, 502, /^<h1>/],
  [{ body: '' }, 200, /^$/],
  [{ code: 2005, data: { object_id: 7 } }, 200, /"code":2005.*"object_id":7/],
  [{ drop: true }, 0, /^$/],
])('the fault %j affects the given number of requests', async (fault, status, text) => {
  const portal = openPortal()
  // With `times: 1` the first request uses the fault up, so the last one is answered normally.
  await portal.post('/demo/fault', { path: 'plugins', times: 1, ...fault })
  const response = await portal.send('plugins')
  expect(response.status).toBe(status)
  expect(await response.text()).toMatch(text)
  expect((await portal.get('plugins')).status).toBe('success')
})

test('a fault without a count stays on the matching requests until it is mended', async () => {
  const portal = openPortal()
  const statuses = (...pages: number[]) =>
    Promise.all(pages.map(async (page) => (await portal.get('plugins', { page })).status))
  await portal.post('/demo/fault', { path: 'plugins', query: { page: 2 }, message: '太忙了' })
  // Page 1 does not match the fault's query and succeeds, while both requests for page 2 fail.
  expect(await statuses(1, 2, 2)).toEqual(['success', 'error', 'error'])
  // A count of 0 takes the fault off the path.
  await portal.post('/demo/fault', { path: 'plugins', times: 0 })
  expect(await statuses(2)).toEqual(['success'])
})

test('a delayed response is the normal one, and later requests can overtake it', async () => {
  const portal = openPortal()
  await portal.post('/demo/fault', { path: 'plugins', delay: 50 })
  // The promise is deliberately not awaited, so that the second request starts while this one is
  // pending.
  const late = portal.get('plugins')
  expect(await Promise.race([late, portal.get('check/app-version').then(() => 'other')])).toBe('other')
  expect((await late).status).toBe('success')
})

test('a held response waits until its path is released', async () => {
  const portal = openPortal()
  await portal.post('/demo/fault', { path: 'plugins', hold: true })
  const held = portal.get('plugins')
  // Releasing another path must not free the held response, which the race then confirms.
  await portal.post('/demo/release', { path: 'sale/list' })
  expect(await Promise.race([held, portal.get('check/app-version').then(() => 'other')])).toBe('other')
  await portal.post('/demo/release', { path: 'plugins' })
  // The second request shows that a release also ends the holding for later requests to that path.
  expect([(await held).status, (await portal.get('plugins')).status]).toEqual(['success', 'success'])
})

test('a request whose response is dropped has still been processed', async () => {
  const portal = openPortal()
  // `done` lets the request take effect before its response is lost. The caller sees a network
  // error, yet the log shows the mark, which is what a client that retries has to cope with.
  await portal.post('/demo/fault', { path: 'user/clock/mark', times: 1, done: true, drop: true })
  const member = portal.as('member')
  expect((await member.send('user/clock/mark', { method: 'POST' })).type).toBe('error')
  expect((await member.get('user/clock/logs')).data.has_clocked).toBe(true)
})

test('settings change in one portal alone, until its reset', async () => {
  const portal = openPortal()
  const atStart = await documentOf(portal)
  // Keys are dotted paths into the settings, and `null` removes an entry. The `__proto__` key must
  // not reach the prototype shared by all objects, which the check on an empty object would
  // reveal.
  await portal.post('/demo/settings', {
    'control.ask_switch': '0',
    'control_form.control_form_subscribe': '0',
    'meta.saleList': null,
    'plugin.coins.enabled': false,
    '__proto__.polluted': '1',
  })
  const { system, meta } = await documentOf(portal)
  expect(system.control).toMatchObject({ ask_switch: '0', im_switch: '1' })
  expect(meta).not.toHaveProperty('saleList')
  expect((await portal.get('settings', { config_key: 'control_form.control_form_subscribe' })).message).toBe('0')
  expect((await portal.get('plugins')).data).toContainEqual(expect.objectContaining({ name: 'coins', enabled: false }))
  expect({}).not.toHaveProperty('polluted')

  // A portal opened after the changes must still have the starting values, so settings cannot live
  // in a shared object.
  expect(await documentOf(openPortal())).toEqual(atStart)
  await portal.post('/demo/reset')
  expect(await documentOf(portal)).toEqual(atStart)
})

test('every picture that the settings name is drawn, for any origin', async () => {
  const portal = openPortal()
  // The lookbehind keeps only the path after the host, and the set drops repeats. If nothing
  // matched, `match` would return null and the set would be empty, which the next check catches.
  const pictures = new Set(JSON.stringify(await documentOf(portal)).match(/(?<=portal\.test)\/pictures\/[^"]+/g))
  expect(pictures.size).toBeGreaterThan(0)
  for (const picture of pictures) {
    const { status, headers } = await portal.send(picture)
    // The picture is part of the compared array so that a failure names it.
    expect([picture, status, headers.get('access-control-allow-origin')]).toEqual([picture, 200, '*'])
  }
})
