/*
 * Tries out the logic behind the pickers without showing any: titles and limits of options, paths
 * through a tree, the wheels of a date, the query of a related list, points and packed texts. A
 * tree or a date builds its helpers once, and the positions they exchange are plain indexes, one
 * for each wheel, that lead from a value to its entries and back.
 */
import { describe, expect, it } from 'vitest'
import { dateOf, dateWheels } from '@/components/v-form/core/date'
import { mostChoices, offeredOptions, optionTitle } from '@/components/v-form/core/options'
import { packTexts, unpackTexts } from '@/components/v-form/core/parts'
import { relatedRequest } from '@/components/v-form/core/relate'
import { optionTree } from '@/components/v-form/core/tree'
import { mostPoints, pointsWorth } from '@/utils/money'

describe('options', () => {
  // The text '0' is a real key of the list, while the number 0 belongs to the blank entry, which
  // has no title to show.
  it('tells the key "0" from the 0 of "不限"', () => {
    const options = offeredOptions({}, [{ key: '0', title: '否' }])
    expect(['0', 0].map((value) => optionTitle({}, options, value))).toEqual(['否', ''])
  })

  // The broker setting comes first, then the adviser's, then the field's own max, and 99 if none
  // is given; '0' and '' count as not set.
  it.each([
    [{}, 99],
    [{ max: 3, data_system: { 'default.broker_region_num': '0' } }, 3],
    [{ max: 3, data_system: { 'default.broker_region_num': '', 'default.adviser_region_num': '2' } }, 2],
    [{ data_system: { 'default.broker_region_num': '5', 'default.adviser_region_num': '2' } }, 5],
  ])('%j allows %i choices', (field, most) => expect(mostChoices(field)).toBe(most))
})

describe('a tree of options', () => {
  // Key 3 is used twice, for 乙 under 东 and for 南 at the top, so a search for 3 has to prefer the
  // top level.
  const options = [
    {
      key: 1,
      title: '东',
      nodes: [
        { key: 11, title: '甲' },
        { key: 3, title: '乙' },
      ],
    },
    {
      key: 2,
      title: '西',
      nodes: [
        { key: 21, title: '丙' },
        { key: 22, title: '丁' },
      ],
    },
    { key: 3, title: '南' },
  ]
  const tree = optionTree({ required: true, options }, 'key')

  it('has one wheel where it has one level', () => {
    expect(tree.columns([2])).toEqual([['东', '西', '南'], []])
    expect(optionTree({ required: true, options: options.slice(2) }, 'key').columns([0])).toEqual([['南']])
  })

  it.each([
    ['22', [1, 1], '西-丁'],
    [2, [1], '西'],
    [3, [2], '南'],
    ['', [], ''],
    [99, [], ''],
  ])('finds %j at %j', (value, path, text) => {
    expect([tree.pathOf(value), tree.textAt(tree.pathOf(value))]).toEqual([path, text])
  })

  it('looks for a child under its own parent only', () => {
    expect([tree.pathOfPair(2, '21'), tree.pathOfPair(2, 11), tree.pathOfPair('', 11)]).toEqual([[1, 0], [1], []])
    expect(tree.valuesAt([2, 0])).toEqual([3, ''])
  })

  it('starts with "不限" if it is not required', () => {
    const { columns, valuesAt, pathOf } = optionTree({ options }, 'key')
    // The extra entry moves the first wheel by one, so '22' is at [2, 1] and not at [1, 1].
    expect([columns([0]), valuesAt([0, 0]), pathOf('22')]).toEqual([
      [['不限', '东', '西', '南'], []],
      ['', ''],
      [2, 1],
    ])
  })
})

describe('dates', () => {
  const moment = new Date(2024, 2, 5, 9, 7, 3)

  it.each([
    [moment.getTime() / 1000, moment],
    [String(moment.getTime() / 1000), moment],
    ['2024-03-05 09:07:03', moment],
    ['2024-03-05', new Date(2024, 2, 5)],
    ['0000-00-00 00:00:00', undefined],
    ['0', undefined],
    [null, undefined],
  ])('reads %j', (value, date) => expect(dateOf(value)).toEqual(date))

  it('opens on the date, among thirty years', () => {
    const { columns, start, dateAt, textAt } = dateWheels(moment, true)
    const wheels = columns(start)
    expect(wheels.map((entries, wheel) => entries[start[wheel]!]).join('')).toBe('2024年3月5日9时7分3秒')
    expect([wheels[0]![0], wheels[0]!.at(-1), wheels[3]![0], wheels[5]!.at(-1)]).toEqual([
      '2009年',
      '2038年',
      '0时',
      '59秒',
    ])
    expect([dateAt(start), textAt(start)]).toEqual([moment, '2024-3-5 9:7:3'])
  })

  it('takes a date without time for local midnight', () => {
    const { start, dateAt, textAt } = dateWheels(moment)
    expect([dateAt(start), textAt(start)]).toEqual([new Date(2024, 2, 5), '2024-3-5'])
  })

  it.each([
    [2024, 2, 29],
    [2023, 2, 28],
    [2023, 4, 30],
    [2023, 12, 31],
  ])('%i-%i has %i days', (year, month, days) => {
    // Positions are indexes: the wheel of years begins with 2009, fifteen before the given date,
    // and that of months with 1.
    expect(dateWheels(moment).columns([year - 2009, month - 1])[2]).toHaveLength(days)
  })
})

// An empty value, 0 included, is left out of the query, but stops the request altogether if its
// name is listed in isNull. '[c]' refers to neither of the two keys and goes out as it is.
it.each([
  [{ a: 'x', b: 7 }, 'a,b', { a: 'x', b: '7', fixed: '[c]' }],
  [{ a: 'x', b: 0 }, undefined, { a: 'x', fixed: '[c]' }],
  [{ a: 'x', b: 0 }, 'a,b', undefined],
])('a related list with %j that needs %s asks %j', (values, isNull, query) => {
  const params = { url: 'list', key: 'a', key1: 'b', isNull, query: { a: '[a]', b: '[b]', fixed: '[c]' } }
  expect(relatedRequest(params, values)?.query).toEqual(query)
})

describe('points', () => {
  // The share of the amount is divided by the worth of a point and capped by the balance: 19.9 ×
  // 50% = 9.95 yuan, or 995 points at 0.01. A rate of 0 or a missing share allows none.
  it.each([
    [5000, 100, '10', '0.01', 1000],
    [300, 100, '10', '0.01', 300],
    [5000, 19.9, '50', '0.01', 995],
    [5000, 5.8, '5', '0.01', 29],
    [5000, 25, '10', '1', 2.5],
    [5000, 100, '10', '0', 0],
    [5000, 100, undefined, '0.01', 0],
  ])('%i points on %d yuan at %s percent and %s each allow %d', (balance, amount, share, rate, most) => {
    expect(mostPoints(balance, amount, { user_point_deduct_max_rate: share, user_point_money_rate: rate })).toBe(most)
  })

  it('takes half a fen down, or up when asked to round', () => {
    // 201 × 0.005 = 1.005, half a fen over 1. Floating point puts 1.005 × 100 just below 100.5, so
    // a bare Math.round on that product would give 1 here too.
    expect([pointsWorth(201, 0.005), pointsWorth(201, 0.005, Math.round)]).toEqual([1, 1.01])
  })
})

it('packs several texts only when all are given, and unpacks nothing but JSON objects', () => {
  const bank = { key: 'bank', text: '建行' }
  expect(unpackTexts(packTexts([bank, { key: 'no', text: '62' }]))).toEqual({ bank: '建行', no: '62' })
  expect(packTexts([bank, { key: 'no', text: '' }])).toBe('')
  // 'null' and '5' parse as JSON without being objects, so parsing alone is not enough.
  expect(['', '建行', 'null', '5'].map(unpackTexts)).toEqual([{}, {}, {}, {}])
})
