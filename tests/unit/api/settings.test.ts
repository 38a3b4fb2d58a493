import { expect, test, vi } from 'vitest'
import { getSetting } from '@/api'
import type { SettingLookup } from '@/api/settings'
import { useGlobalStore } from '@/store'
import { settle, standInServer, success } from '../../support/unit'

/**
 * The entries cover awkward shapes: a list sent as an object with a gap, a key that contains a dot
 * itself, and two menu items with the same key.
 */
const document = {
  system: { website: { phone: '400' } },
  cate: { area: { 0: 'first', 2: 'third' }, 'area.area': ['unsplit'] },
  category: { cx: 1, fl: 2 },
  meta: { saleList: { items: [] } },
  menu: [
    { key: 'a', title: 'first' },
    { key: 'a', title: 'last' },
  ],
  fragment: { full: 'x', empty: '' },
  link: { help: {} },
}

test('two questions about the plugins at once share one request', async () => {
  const sent = standInServer()
  const global = useGlobalStore()
  const answers = Promise.all([global.actionGetPlugin('coins'), global.actionGetPlugin('envelope')])
  // The flag may arrive as a number or as text. The text `'0'` is truthy in JavaScript, yet it has
  // to count as disabled.
  await sent[0]!.answer(
    success([
      { name: 'coins', enabled: 1 },
      { name: 'envelope', enabled: '0' },
    ]),
  )
  expect([await answers, sent.length]).toEqual([[true, false], 1])
})

test('settings are only cached if the response is a JSON document with status 200', async () => {
  const sent = standInServer()
  const global = useGlobalStore()
  for (const [body, status] of [
    ['<html>', 200],
    [document, 503],
    [[], 200],
  ] as const) {
    const lookup = getSetting({ key: 'website' }).catch(() => 'failed')
    // A failed lookup leaves nothing in the cache, so each round sends a new request, and the
    // latest one is answered.
    await sent.at(-1)!.answer(body, status)
    expect(await lookup).toBe('failed')
  }
  const lookups = Promise.all([getSetting({ key: 'website' }), getSetting({ key: 'website' })])
  await sent.at(-1)!.answer(document)
  await lookups
  // The store also has the settings now.
  await settle()
  expect(global.getGlobalControl['website.phone']).toBe('400')

  // A path that goes on beyond a text stops at that text, so `website.phone.more` gives 400. Of
  // two menu items with the same key the last one wins.
  const cases: [SettingLookup, object][] = [
    [{ key: 'website.phone.more' }, { message: '400' }],
    [{ key: 'absent.phone' }, {}],
    [{ key: 'absent' }, { data: {} }],
    [{ key: ['website.phone', 'absent.phone'] }, { data: { 'website.phone': '400' } }],
    [{ key: 'area', type: 'cate' }, { data: ['first', 'third'] }],
    [{ key: 'area.area', type: 'cate' }, { data: ['unsplit'] }],
    [{ key: 'cx,fl', type: 'category' }, { data: { cx: 1, fl: 2 } }],
    [{ key: 'rentList', type: 'meta' }, {}],
    [{ key: 'a', type: 'menu' }, { data: { key: 'a', title: 'last' } }],
    [{ key: ['full', 'empty'], type: 'fragment' }, { data: { full: 'x' } }],
    [{ key: 'indexIndex', type: 'seo' }, {}],
    [{ type: 'link' }, { data: { help: {} } }],
  ]
  for (const [lookup, answer] of cases)
    expect(await getSetting(lookup)).toEqual({ status: 'success', code: 0, ...answer })
  // Three requests failed and one succeeded. The two simultaneous lookups shared the fourth, and
  // all later ones used the cache.
  expect(sent).toHaveLength(4)
})

test.each([
  ['refreshed after the start', {}, [undefined, 'no-cache']],
  ['not requested twice if the server forbids old copies', { 'Cache-Control': 'no-cache' }, [undefined]],
])('the cached settings are %s', async (_result, headers, cacheModes) => {
  vi.useFakeTimers()
  // Makes the import below start with an empty cache; otherwise the settings from earlier tests
  // could answer the lookup without a fetch.
  vi.resetModules()
  // Builds a new response for each call, because a response body can be read only once.
  const fetch = vi.fn<typeof globalThis.fetch>(async () => Response.json(document, { headers }))
  vi.stubGlobal('fetch', fetch)
  const { getSetting: getSettingAfterStart } = await import('@/api')
  await getSettingAfterStart({ key: 'website' })
  expect(fetch).toHaveBeenCalledOnce()
  // The refresh is delayed by a timer, so it appears only now. The first request has no cache
  // mode; the refresh uses `no-cache` to have the copy checked with the server.
  await vi.runAllTimersAsync()
  expect(fetch.mock.calls.map(([, options]) => options?.cache)).toEqual(cacheModes)
  vi.useRealTimers()
})
