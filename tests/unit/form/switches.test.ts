/*
 * Drives a `Switches` object through changes of form values and checks which fields it shows and
 * which values it leaves to be posted. `formWith` starts the switches with the values and returns
 * a small form around that same object. Each `set` then writes a value and has the switches toggle
 * fields, so the steps of a test build on one another.
 */
import { expect, it } from 'vitest'
import { Switches } from '@/components/v-form/core/switches'
import type { FormValues } from '@/components/v-form/core/values'
import type { FormSwitch } from '@/forms/types'

/**
 * `start` and `toggleFields` edit the `values` object in place, so the returned `values` shows
 * their result without being read again.
 */
function formWith(controls: FormSwitch | FormSwitch[], values: FormValues = {}) {
  const switches = new Switches(controls)
  switches.start(values)
  return {
    values,
    shown: (...keys: string[]) => keys.filter((key) => switches.shows(key)),
    set(key: string, value: unknown) {
      values[key] = value
      switches.toggleFields(key, values)
    },
  }
}

const kinds: FormSwitch = { key: 'kind', data: { key_0: ['none'], key_a: ['x', 'y'], key_b: ['y', 'z'] } }

it.each([
  ['a', ['x', 'y']],
  ['a,b', ['x', 'y', 'z']],
  [0, ['none']],
  ['', []],
  ['unknown', []],
])('the value %j shows %j', (value, shown) => {
  const form = formWith(kinds)
  // Starting from `b` puts `y` and `z` in sight, so the rows that expect `[]` prove that fields
  // get hidden.
  form.set('kind', 'b')
  form.set('kind', value)
  expect(form.shown('none', 'x', 'y', 'z')).toEqual(shown)
})

it('holds values for the shown fields only', () => {
  const form = formWith(kinds, { name: '林', x: 'preset' })
  expect(form.values).toEqual({ name: '林' })
  form.set('kind', 'a')
  form.set('y', 'typed')
  expect(form.values).toEqual({ name: '林', kind: 'a', x: '', y: 'typed' })
  // `y` is listed for both `a` and `b`, so it keeps its text while `x` goes and `z` comes in
  // empty.
  form.set('kind', 'b')
  expect(form.values).toEqual({ name: '林', kind: 'b', y: 'typed', z: '' })
  form.set('z', 'typed too')
  form.set('kind', '0')
  expect(form.values).toEqual({ name: '林', kind: '0', none: '' })
  // `y` and `z` left `values` under `0`, yet their typed text returns.
  form.set('kind', 'b')
  expect(form.values).toEqual({ name: '林', kind: 'b', y: 'typed', z: 'typed too' })
})

it('shows a field under several switches only while all agree', () => {
  const form = formWith([
    { key: 'status', data: { key_deal: ['pay', 'married', 'licence'] } },
    { key: 'married', data: { key_1: ['licence'] } },
    { key: 'pay', data: { key_loan: ['married', 'licence'] } },
  ])
  // `licence` is listed by three switches. `pay = cash` hides it together with `married`, whose
  // own value `1` counts again once `pay` is back at `loan`.
  const steps: [string, string, string[]][] = [
    ['status', 'deal', ['pay']],
    ['pay', 'loan', ['pay', 'married']],
    ['married', '1', ['pay', 'married', 'licence']],
    ['pay', 'cash', ['pay']],
    ['pay', 'loan', ['pay', 'married', 'licence']],
    ['status', 'lost', []],
  ]
  for (const [key, value, shown] of steps) {
    form.set(key, value)
    expect(form.shown('pay', 'married', 'licence'), `${key} = ${value}`).toEqual(shown)
  }
})

it('hides a field listed with "!" and posts neither it nor the entry', () => {
  const form = formWith({ key: 'free', data: { key_1: ['!price'] } }, { price: 5 })
  expect(form.shown('price')).toEqual(['price'])
  // The entry is kept in the data as `!price`, and neither that name nor `price` may turn up in
  // `values`.
  form.set('free', '1')
  expect([form.shown('price'), form.values]).toEqual([[], { free: '1' }])
  form.set('free', '0')
  expect(form.shown('price')).toEqual(['price'])
})
