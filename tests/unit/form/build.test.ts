/*
 * Checks how fields described by the server become a form with start values. The fields pass
 * through arrangeFields with the setup of the page, then through completeFields with the loaded
 * sources, and build chains the two in this order. sourcesOf belongs before the second step, as it
 * names what has to be loaded. Many cases turn on the difference between the number 0 and the
 * string "0", which decides whether a field counts as answered.
 */
import { describe, expect, it } from 'vitest'
import type { FormFieldRecord } from '@/api/records/form'
import {
  arrangeFields,
  completeFields,
  finalLabels,
  type FormSetup,
  serverField,
  sourcesOf,
  urlOf,
} from '@/components/v-form/core/build'
import type { FormValues } from '@/components/v-form/core/values'
import { editKey } from '@/utils/edited-record'

const field = (key: string, more: Partial<FormFieldRecord> = {}): FormFieldRecord => ({
  type: 'text',
  key,
  label: key,
  ...more,
})
const keysOf = (fields: FormFieldRecord[]) => fields.map(({ key }) => key).join()
const build = (fields: FormFieldRecord[], setup: FormSetup = {}, sources: FormValues = {}) =>
  completeFields(arrangeFields(fields, setup), sources, setup)

it.each([
  ['edits the record with the id in its URL', '/made/up', { recordForm: true }, { id: '12' }, '/made/up/12'],
  ['creates a record if its URL has no id', '/made/up', { recordForm: true }, {}, undefined],
  ['ignores the id if the page has no `recordForm`', '/house/showroom', {}, { id: '3' }, undefined],
])('a form %s', (_result, path, meta, query, key) => {
  expect(editKey({ path, meta, query })).toBe(key)
})

// Only the last create in a URL is replaced, and an explicit update_url wins over that. A URL
// without it serves both purposes.
it.each([
  [{ url: 'a/create/create' }, 'a/update/create'],
  [{ url: 'a/create', update_url: 'b' }, 'b'],
  [{ url: 'a/check' }, 'a/check'],
])('an edit of %j goes to %s', (file, url) => {
  expect([urlOf(file, false), urlOf(file, true)]).toEqual([file.url, url])
})

it('sorts and filters before the page overrides', () => {
  const fields = [
    field('late', { sort: 5100 }),
    field('later', { sort: 5100 }),
    field('new', { display: 'add', sort: 1 }),
    field('old', { display: 'exit' }),
    field('pro', { display_account_type: 'agent,adviser' }),
    field('once', { display: 'add' }),
  ]
  // These overrides come too late to matter here: late keeps its place despite the sort of -1, and
  // old stays hidden although its display is cleared.
  const defaultKey = { late: { sort: -1 }, old: { display: undefined } }
  expect(keysOf(build(fields, { defaultKey }).fields)).toBe('once,new,late,later')
  // Even an empty record makes this an edit, so old appears and the two add fields disappear. pro
  // needs a matching account type, which the build above did not give.
  expect(keysOf(build(fields, { record: {}, accountType: 'agent' }).fields)).toBe('old,pro,late,later')
  expect(finalLabels(fields)).toBe('once、new')
})

// The required rule is created after the overrides, so agreement gets one although the server did
// not ask for it, with a message that suits consent.
it('puts the required rule first, also for an overridden field', () => {
  const { fields } = build(
    [field('phone', { required: true, rules: ['isTel'] }), field('agreement', { label: '协议' })],
    {
      defaultKey: { agreement: { required: true } },
    },
  )
  expect(fields.map(({ rules }) => rules)).toEqual([
    [{ required: true, message: 'phone不能为空！' }, 'isTel'],
    [{ required: true, message: '请先同意协议' }],
  ])
})

// A stored value wins unless it is null or undefined, so 0 and an empty string are kept. A page
// default of false counts, but a default of 0 or an empty string gives way to the field's own
// value.
it.each([
  ['stored', 'given', 'stored'],
  [0, 'given', 0],
  ['', 'given', ''],
  [null, 'given', 'given'],
  ['0', 'given', '0'],
  [undefined, false, false],
  [undefined, 0, 'own'],
  [undefined, '', 'own'],
])('stored %j and default %j start a field at %j', (stored, given, value) => {
  const setup = { record: { id: 12, a: stored, other: 1 }, defaultData: { a: given, more: 1 } }
  // toEqual also proves that other and more are dropped: of the keys without a field only the id
  // survives, which an edit needs.
  expect(build([field('a', { value: 'own' })], setup).values).toEqual({ id: 12, a: value })
})

// The string "0" marks an answer. fee is a required number and deed offers the option "0", so both
// convert; facing offers no such option and keeps the number.
it('keeps a stored 0 where it is an answer', () => {
  const fields = [
    field('fee', { type: 'number', required: true, value: 0 }),
    field('deed', { type: 'radio', value: '1', options: [{ key: '0' }, { key: '1' }] }),
    field('facing', { type: 'radio', value: '', options: [{ key: '1' }] }),
  ]
  const record = { id: 12, fee: 0, deed: 0, facing: 0 }
  expect(build(fields, { record }).values).toEqual({ id: 12, fee: '0', deed: '0', facing: 0 })
})

// All three spellings of zero are treated alike, even "0.00". Without a record, a required price
// stays at the number 0, so it is not taken for one that was entered.
it.each([0, '0', '0.00'])('the price %j counts as 0, or as "0" in a required field of an existing record', (price) => {
  const fields = [field('zj', { type: 'number', value: 0 }), field('dj', { type: 'number', value: 0, required: true })]
  const prices = { zj: price, dj: price }
  expect(build(fields, { record: prices }).values).toMatchObject({ zj: 0, dj: '0' })
  expect(build(fields, { defaultData: prices }).values).toEqual({ zj: 0, dj: 0 })
})

// A required radio starts at its first option. For 0厅 zero is a real choice and becomes "0", while
// 不限 stays at 0 because it chooses nothing.
it.each([
  ['0厅', '0'],
  ['不限', 0],
])('the option "%s" with the number 0 as its key has the value %j', (title, value) => {
  const fields = [field('ting', { type: 'radio', required: true, set_data: 'ting' })]
  const items = [
    { key: 0, title },
    { key: 1, title: '1厅' },
  ]
  expect(build(fields, {}, { ting: { items } }).values.ting).toBe(value)
})

describe('restored input', () => {
  const options = [{ key: 'east', nodes: [{ key: 'pier' }] }, { key: 'west' }]
  // Some fields own further values: line also fills station through its sql key, and plans stores
  // its choice under top, the key of its option.
  const fields = [
    field('radio', { type: 'radio', required: true, value: '', options }),
    field('region', { type: 'cascader', value: '', value_key: 'key', options }),
    field('line', { type: 'ajax', value: '', options, sql: { key: 'station' } }),
    field('tags', { type: 'checkbox', value: '', options }),
    field('plans', { type: 'simple', options: [{ key: 'top', title: '置顶', data: [{ id: 7 }] }] }),
  ]

  // In the second case the required radio moves to its first option, while optional fields are
  // emptied. pier still exists, but station is cleared with its line; tags loses only the missing
  // part.
  it.each([
    [
      'is complete if the site still offers all options',
      { radio: 'west', region: 'pier', line: 'east', station: 'pier', tags: 'east,west', top: 7 },
      {},
    ],
    [
      'loses the options that the site no longer offers',
      { radio: 'gone', region: 'gone', line: 'gone', station: 'pier', tags: 'gone,west', top: 8 },
      { radio: 'east', region: '', line: '', station: '', tags: 'west', top: '' },
    ],
    [
      'keeps a metro line without its removed station',
      { radio: 'west', region: 'east', line: 'east', station: 'gone', tags: '' },
      { station: '' },
    ],
  ])('%s', (_result, typed, changes) => {
    expect(build(fields, { typed }).values).toMatchObject({ ...typed, ...changes })
  })
})

it('asks for each source once and turns the answers into options', () => {
  const fields = [
    field('cx', { set_data: 'cx', set_data_system: 'a.b,c.d' }),
    field('cx2', { set_data: 'cx', set_data_system: 'a.b' }),
    field('line', { type: 'ajax', set_data_cate: 'line', sql: { key: 'metro', nodes: 'metros' } }),
    field('house', { set_data_models: 'adviser/house', set_data_models_params: { query: { id: '[id]' } } }),
    field('plan', { type: 'simple', set_data: 'missing' }),
  ]
  // cx is wanted by two fields and a.b twice, yet each is listed once, and a comma-separated list
  // is split.
  expect(sourcesOf(fields)).toEqual({
    settingKey: ['cx', 'missing'],
    settingCate: ['line'],
    settingSystem: ['a.b', 'c.d'],
    settingModels: [{ key: 'adviser/house', query: { id: '[id]' } }],
  })
  const south = { key: 's', title: '南' }
  // Only some sources answer. plan then takes the default options of the page, whereas house,
  // which waits for set_data_models, gets an empty list in spite of its default.
  const built = build(
    fields,
    { record: { metro: 'm1' }, defaultOptions: { plan: [south], house: [south] } },
    { cx: { items: [south] }, line: [{ key: 'l', title: '1号线', metros: [south] }], 'a.b': 3 },
  )
  expect(built.fields.map(({ options }) => options)).toEqual([
    [south],
    [south],
    [{ key: 'l', title: '1号线', metros: [south] }],
    [],
    [south],
  ])
  expect(built.fields[1]?.data_system).toEqual({ 'a.b': 3 })
  // The value is found under the sql key metro, not under the key of the field, line.
  expect(built.values.metro).toBe('m1')
})

// A missing setting counts as on, and an empty one hides only vercode. Hidden fields must keep
// their values, so that the submitted data has the same keys either way.
it.each([
  [1, 'vercode,line'],
  [undefined, 'vercode,line'],
  [0, ''],
  ['0', ''],
  ['', 'line'],
])('site switches at %j leave "%s", and every value', (setting, keys) => {
  const fields = [
    field('vercode', { value: '', set_data_system: 'control_form.control_form_sale_reserve' }),
    field('line', { value: '', set_data_system: 'control.line_switch' }),
  ]
  const built = build(fields, {}, { 'control_form.control_form_sale_reserve': setting, 'control.line_switch': setting })
  expect([keysOf(built.fields), built.values]).toEqual([keys, { vercode: '', line: '' }])
})

// The server writes flags as numbers, strings or booleans. "0" must be converted, since it is
// truthy and would otherwise switch on multiple.
it.each([
  [1, 0],
  ['1', '0'],
  [true, false],
])('a server-built field is required with %j, but not with %j', (yes, no) => {
  const described = { required: yes, multiple: no, disabled: no, max: no } as unknown as FormFieldRecord
  const { required, multiple, disabled, max } = serverField(described)
  expect([required, multiple, !!disabled, !!max]).toEqual([true, false, false, false])
})

// Clearing set_data keeps the category from being requested and replacing these options. The
// described value x gives way to an empty one, and the absent required flag becomes false.
it('takes the options of a server-built field over its category', () => {
  const options = [{ key: 'a', title: '甲' }]
  expect(serverField(field('a', { set_data: 'cx', category_options: options, value: 'x' }))).toMatchObject({
    options,
    set_data: undefined,
    value: '',
    required: false,
  })
})
