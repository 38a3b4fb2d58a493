/*
 * Tests the filter language and the generic record handlers on a small table of its own. openHomes
 * puts the handlers behind a dispatcher with a new memory and returns a function that sends a
 * Request and parses the JSON, so a test sees its own changes through later calls to the same
 * function. Routing, query strings and the account in the header are thereby covered too.
 */
import { describe, expect, test } from 'vitest'
import { create, get, isPhone, list, matches, mine, remove, required, table, times, update } from '../../portal/core'
import type { Envelope } from '../../portal/core'
import { dispatcher } from '../../portal/core/dispatch'
import { byRegion, pointAt } from '../../portal/settings/places'

// A filter without an operator means equality. Text is searched by part with lk, but numbers and
// list items must match whole: 12 fails lk:1. Alternatives joined by || need one match, except
// that negations must all hold: 5 passes ne:4 and still fails ne:4||ne:5. A missing field passes
// ni.
describe('filters', () => {
  // Numbers in text compare as numbers, so '100' is above 99. Empty and 0 fall outside bt:0,100,
  // though 0 is not null for nl. A closing date includes its whole day: 18:00 on 2021-11-01
  // passes, the following midnight does not. Point (2, 2) is about 2.83 from the origin and (2,
  // 2.5) about 3.20, on either side of the 3000 limit.
  test.each<[field: unknown, filter: string, passes: boolean]>([
    [3, 'eq:3', true],
    [0, '0', true],
    ['sale_sp', 'sale_s', false],
    ['滨江花园', 'lk:江花', true],
    [12, 'lk:1', false],
    [['12', '3'], 'lk:1', false],
    [[{ key: '3', title: '满两年' }], 'lk:1||lk:3', true],
    ['b', 'in:a,b', true],
    ['b', 'ni:a,b', false],
    [undefined, 'ni:a,b', true],
    [5, 'ne:4||ne:5', false],
    ['100', 'gt:99', true],
    [99, 'lt:99', false],
    [150, 'bt:100,150', true],
    ['', 'bt:0,100', false],
    [0, 'bt:0,100', false],
    ['2021-11-01 18:00:00', 'bt:2020-12-1,2021-11-1', true],
    ['2021-11-02 00:00:00', 'bt:2020-12-1,2021-11-1', false],
    ['2026-01-10 08:00:00', 'gt:2026/1/5', true],
    [null, 'nl:', true],
    [0, 'nl:', false],
    [pointAt(2, 2), `ds:${pointAt(0, 0)},3000`, true],
    [pointAt(2, 2.5), `ds:${pointAt(0, 0)},3000`, false],
    [pointAt(1, 1), `wr:${pointAt(2, 0)}|${pointAt(0, 2)}`, true],
    [pointAt(1, 3), `wr:${pointAt(2, 0)}|${pointAt(0, 2)}`, false],
  ])('%j against %s: %s', (field, filter, passes) => expect(matches(field, filter)).toBe(passes))
})

interface Home {
  id: number
  title: string
  price: string
  region: string
  user_id: number
  thumb?: string
}

/**
 * With 23 records the last page of ten is short. Prices are text, so a wrong sort would show: as
 * text, 90 comes before 230. Record 1 alone belongs to user 1.
 */
const homes = table<Home>('Home', () =>
  times(23, (id) => ({
    id,
    title: `房源${id}`,
    price: String(id * 10),
    region: id <= 3 ? '101' : '201',
    user_id: id === 1 ? 1 : 11,
    thumb: `/pictures/house/${id}.svg`,
  })),
)

/**
 * The token belongs to user 1, and mine limits changes to that user's records. The rules apply to
 * creation, not to updates.
 */
function openHomes() {
  const db = { memory: new Map() }
  const rules = { title: required('标题'), phone: required('手机号', isPhone) }
  const dispatch = dispatcher([
    {
      'GET home/list': list(homes, { by: ['id', 'price'], fields: byRegion }),
      'GET home/get': get(homes),
      'POST admin/home/create': create(homes, { rules }),
      'POST admin/home/update': update(homes, { where: mine }),
      'POST admin/home/delete': remove(homes, { where: mine }),
    },
  ])
  return async <Data = Home>(path: string, body?: object) => {
    // Without a body, JSON.stringify gives undefined, which a GET needs, since Request throws on a
    // GET with a body.
    const init = {
      method: body ? 'POST' : 'GET',
      body: JSON.stringify(body),
      headers: { authorization: 'Bearer demo-member' },
    }
    const response = await dispatch(db, new Request(`http://portal.test/api/v1.0/${path}`, init))
    return (await response.json()) as Envelope<Data>
  }
}

describe('a list', () => {
  // p is the page size and page the page number, so 23 records at p=2 make 12 pages and page 2
  // starts from record 3. Blank and unknown parameters are ignored. An empty result still has one
  // page, but its from is null.
  test.each([
    ['page=3', [21, 22, 23], { current_page: 3, last_page: 3, per_page: 10, total: 23, from: 21 }],
    ['p=2&order=price.desc', [23, 22], { last_page: 12 }],
    ['p=2&order=price:desc&page=2', [21, 20], { from: 3 }],
    ['search=源2&price=lt:215', [2, 20, 21], { total: 3 }],
    ['id[]=4&id[]=9&title=&unknown=1', [4, 9], { total: 2 }],
    ['region=eq:1', [1, 2, 3], { last_page: 1 }],
    ['search=没有', [], { current_page: 1, last_page: 1, total: 0, from: null }],
  ])('answers %s', async (query, ids, meta) => {
    const answer = await openHomes()<Home[]>(`home/list?${query}`)
    expect(answer.data.map(({ id }) => id)).toEqual(ids)
    expect(answer.meta).toMatchObject(meta)
  })
})

describe('a record', () => {
  test('names its picture in full, and is refused when missing', async () => {
    const ask = openHomes()
    expect((await ask('home/get?id=2')).data.thumb).toBe('http://portal.test/pictures/house/2.svg')
    expect((await ask('home/get?id=99')).data).toEqual({ message: 'No query results for model [Home] 99' })
  })

  // A title of one space counts as empty, and both fields are reported in one answer.
  test('is refused with a reason for each field', async () => {
    const answer = await openHomes()('admin/home/create', { title: ' ', phone: '123' })
    expect(answer).toMatchObject({ status: 'error', data: { title: ['标题不能为空'], phone: ['手机号格式不正确'] } })
  })

  // The id and user_id sent by the client are overridden: the record becomes 24 and belongs to
  // user 1, and an update cannot hand it to user 11.
  test('is kept, changed and deleted by its owner alone, and its id is not used again', async () => {
    const ask = openHomes()
    const fields = { title: '新房源', phone: '13900000000', id: 2, user_id: 11 }
    expect((await ask('admin/home/create', fields)).data).toMatchObject({ id: 24, user_id: 1 })
    await ask('admin/home/update', { id: 24, title: '改过', user_id: 11 })
    expect((await ask('home/get?id=24')).data).toMatchObject({ title: '改过', user_id: 1 })

    expect((await ask('admin/home/update', { id: 2, title: '别人的' })).status).toBe('error')
    // One foreign id refuses the whole deletion; 24 must survive it for the next line to succeed.
    expect((await ask('admin/home/delete', { id: [24, 2] })).status).toBe('error')
    expect((await ask('admin/home/delete', { id: 24 })).status).toBe('success')
    expect((await ask('home/get?id=24')).status).toBe('error')
    expect((await ask('admin/home/create', fields)).data.id).toBe(25)
  })
})
