/*
 * Checks that answers for push spaces are brought to one form. For a single id the answer is the
 * space itself, for several it is keyed by id. Unknown ids are left out, and `data` is a list even
 * when the server sends null.
 */
import { expect, test } from 'vitest'
import { readSpace, readSpaces } from '@/utils'

const answer = { space: { title: '好房' }, data: [{ id: 1 }] }
const space = { title: '好房', data: [{ id: 1 }] }

test.each([
  ['one id', ['a'], answer, { a: space }],
  ['several ids, one unknown', ['a', 'b'], { b: answer }, { b: space }],
  ['a space without its record or its items', ['a', 'b'], { a: { data: null } }, { a: { data: [] } }],
  ['no data', ['a', 'b'], null, {}],
])('%s', (_name, ids, data, spaces) => expect(readSpaces(ids, data)).toEqual(spaces))

test.each([
  ['', {}],
  ['更多', { jump_url_title: '更多' }],
  ['更多|/sale/list|iconright', { jump_url_title: '更多', jump_url_url: '/sale/list', jump_url_icon: 'iconright' }],
])('the more link "%s"', (jump_url, link) => expect(readSpace({ space: { jump_url } })).toEqual({ ...link, data: [] }))
