/*
 * Feeds plain objects to the core functions, without mounting a form, to pin down which options a
 * field offers, how a value gets its title and what a picked record hands on.
 */
import { expect, it } from 'vitest'
import { offeredOptions, optionTitle } from '@/components/v-form/core/options'
import { copiedValues, keysForId } from '@/components/v-form/core/pick'

const optionsOf = (...keys: (string | number)[]) => keys.map((key) => ({ key, title: `选项${key}` }))

// An optional list gains a blank entry in front, 0 for numeric keys and '' for others, unless a 0
// is there already or the list is empty. The filter drops the number 2 as well as 'a'.
it.each([
  [{}, ['1', '2'], [0, '1', '2']],
  [{}, ['sales'], ['', 'sales']],
  [{}, [0, 1], [0, 1]],
  [{}, [], []],
  [{ required: true, filter: 'a,2' }, ['a', 'b', 2], ['b']],
])('%j over %j offers %j', (field, keys, offered) => {
  expect(offeredOptions(field, optionsOf(...keys)).map(({ key }) => key)).toEqual(offered)
})

it('names a value whether it comes as a number or as a text, and "不限" never', () => {
  const options = offeredOptions({}, optionsOf('1', '2'))
  expect([2, '1', 0, 'x'].map((value) => optionTitle({}, options, value))).toEqual(['选项2', '选项1', '', ''])
})

it('passes each related field its part of the selected record', () => {
  const field = { update_field: 'community_id,region,map,uid', sql: { alias: { community_id: 'id' } } }
  expect(copiedValues(field, { id: 7, region: 'a1', uid: 9 })).toEqual([
    ['community_id', '7'],
    ['region', 'a1'],
    ['map', ''],
    ['uid', '9'],
  ])
  // Several picked ids take the place of the record's own, joined by a comma.
  expect(copiedValues(field, { id: 7 }, ['3', '7'])[0]).toEqual(['community_id', '3,7'])
  expect(keysForId(field)).toEqual(['community_id', 'uid'])
})
