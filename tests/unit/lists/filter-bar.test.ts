/*
 * Checks the filter bar from its definitions to the query that it sends. Definitions and options
 * become filters, taps turn one selection into the next, and queryOf translates the selection into
 * parameters with operators. The tests mostly compare the query, because that is what the choices
 * finally amount to. The last group checks how the same filters are laid out as tabs, panels or a
 * strip.
 */
import { describe, expect, test } from 'vitest'
import type { FilterDefinitionRecord } from '@/api/records/site'
import { toFilter, type Filter } from '@/components/v-select/filters'
import {
  choose,
  chooseChild,
  isChosen,
  mapOf,
  parentOf,
  preselected,
  queryOf,
  sortBy,
  tapChip,
  type Selection,
} from '@/components/v-select/selection'
import { barOf } from '@/components/v-select/tabs'
import { setting } from '@/setting'

/**
 * The empty key is the option 不限, which stands for no choice.
 */
const option = (key: string) => ({ key, title: key || '不限' })
const flat = (key: string, rest: Partial<FilterDefinitionRecord> = {}) =>
  toFilter({ key, title: key, ...rest }, { title: key, items: ['1', '2', '3'].map(option) })

/**
 * Districts and quarters both store their choice under region, so one replaces the other. Only
 * district 1 carries a map position.
 */
const area = toFilter({ key: 'area', alias: 'region', title: '区域', type: 'cate', second_key: 'region' }, [
  { ...option('1'), map: '119.6,29.1', nodes: [option('101'), option('102')] },
  option('2'),
])
/**
 * Here line and station have separate keys, line and metro, and both can be set at once.
 */
const line = toFilter({ key: 'line', title: '地铁', type: 'cate', second_key: 'metro', secondKey: 'metro' }, [
  { ...option('11'), metros: [option('1101')] },
  option('12'),
])
const price = flat('zj', { type: 'price', symbol: 'bt' })
const rooms = flat('shi', { is_multi: '1' })
const facing = flat('cx', { type: 'category', symbol: 'eq' })
/**
 * Rooms come first on purpose of the layout test, which expects place and price to move ahead of
 * them.
 */
const all = [rooms, price, area, line, facing]
const sent = (selection: Selection) => queryOf(selection, all)

// A plain value gets the operator of its filter, or lk if none is set. A value that already has
// one, such as gt:500, passes unchanged although its filter names bt. Several choices are joined
// by ||, and empty ones are left out.
describe('the query', () => {
  test.each<[Selection, object]>([
    [{ cx: '5' }, { cx: 'eq:5' }],
    [{ region: '5' }, { region: 'lk:5' }],
    [{ shi: ['1', '3'] }, { shi: 'lk:1||lk:3' }],
    [
      { line: '11', metro: '1101' },
      { line: 'lk:11', metro: 'eq:1101' },
    ],
    [
      { zj: 'gt:500', order: 'dj.asc' },
      { zj: 'gt:500', order: 'dj.asc' },
    ],
    [{ shi: [], cx: '', region: undefined }, {}],
  ])('of %j is %j', (selection, query) => expect(sent(selection)).toEqual(query))

  test('starts from the filters that the page was opened with', () => {
    // The area 2 is ignored because that filter stores its choice under region, and id belongs to
    // no filter. A filter with several choices gets its value as an array.
    expect(preselected(all, { shi: '2', region: '1', area: '2', id: '9' })).toEqual({ shi: ['2'], region: '1' })
  })

  test('moves a map for a district only', () => {
    expect(['lk:1', 'lk:101', 'lk:2', undefined].map((region) => mapOf({ region }, all))).toEqual([
      '119.6,29.1',
      undefined,
      undefined,
      undefined,
    ])
  })
})

describe('a tap', () => {
  test.each<[string, Filter, string[], object]>([
    ['adds chips', rooms, ['1', '3'], { shi: 'lk:1||lk:3' }],
    ['takes back the only chip', rooms, ['1', '1'], {}],
    ['on "不限" clears the chips', rooms, ['1', '2', ''], {}],
    ['replaces a single choice', facing, ['1', '2'], { cx: 'eq:2' }],
    ['keeps a single choice', facing, ['1', '1'], { cx: 'eq:1' }],
  ])('%s', (_name, filter, taps, query) => {
    // The taps are applied in turn to an empty selection, each one to the result of the one
    // before.
    expect(sent(taps.reduce<Selection>((selection, key) => tapChip(selection, filter, option(key)), {}))).toEqual(query)
  })

  test('on a quarter replaces its district, and "不限" beside it brings the district back', () => {
    // The quarter overwrites the district in the selection, so parentOf has to find district 1
    // through the options. Calling chooseChild without an option uses that parent.
    const quarter = chooseChild({ region: '1' }, area, option('102'))
    expect(sent(quarter)).toEqual({ region: 'lk:102' })
    expect(parentOf(quarter, area)?.key).toBe('1')
    expect(sent(chooseChild(quarter, area))).toEqual({ region: 'lk:1' })
  })

  test('on a station keeps its line, and another line removes the station', () => {
    const station = chooseChild({ line: '11' }, line, line.nodes[1]!.nodes![0])
    expect(sent(station)).toEqual({ line: 'lk:11', metro: 'eq:1101' })
    expect(sent(chooseChild(station, line))).toEqual({ line: 'lk:11' })
    expect(sent(choose(station, line, option('12')))).toEqual({ line: 'lk:12' })
    expect(sent(choose(station, line, option('')))).toEqual({})
  })

  // A repeated tap flips the direction, and a switch to another field starts again with that
  // field's first direction.
  test.each([
    [undefined, 'dj', 'dj.asc'],
    ['dj.asc', 'dj', 'dj.desc'],
    ['dj.desc', 'dj', 'dj.asc'],
    ['zj.asc', 'dj', 'dj.asc'],
    ['dj.asc', '', undefined],
    // Counts are sorted in descending order first.
    [undefined, 'clicks', 'clicks.desc'],
    ['clicks.desc', 'clicks', 'clicks.asc'],
  ])('turns the order %s with "%s" into %s', (order, key, next) => {
    // Real settings supply the options, as they hold the first direction; a key found in neither
    // list falls back to a plain option.
    const options = [...setting.sortData.saleList!, ...setting.sortData.shopBrokerList!]
    expect(sent(sortBy({ order }, options.find((each) => each.key === key) ?? option(key))).order).toBe(next)
  })

  // Selections hold strings while option keys can be numbers, so 2 has to match '2'.
  test('finds options whose keys are numbers, and "不限" while nothing is chosen', () => {
    expect(isChosen({ shi: ['2'] }, 'shi', { key: 2, title: '2室' })).toBe(true)
    expect(isChosen({ shi: [] }, 'shi', option(''))).toBe(true)
    expect(isChosen({ shi: ['2'] }, 'shi', option(''))).toBe(false)
  })
})

describe('the bar', () => {
  const layOut = (filters: Filter[], selectNumber = 3) =>
    barOf(filters, { selectNumber, priceTitle: '价格', sortOptions: [{ key: 'dj', title: '单价' }] })
  // A definition without options gives a filter that the bar must drop.
  const unknown = toFilter({ key: 'gone', title: 'gone' }, undefined)

  test('leads with place and price, drops what has no options, and folds the rest', () => {
    // With room for three tabs, area and line share the first, price and rooms follow, and the
    // rest go under 更多.
    const { tabs, sort } = layOut([unknown, ...all, flat('fl')])
    expect(tabs.map(({ title, panel, highlightKeys }) => [title, panel, highlightKeys])).toEqual([
      ['位置', 'cascade', ['region', 'line', 'metro', 'map']],
      ['价格', 'cascade', ['zj']],
      ['shi', 'chips', ['shi']],
      ['更多', 'chips', ['cx', 'fl']],
    ])
    expect(sort?.filters[0]?.nodes.map(({ title }) => title)).toEqual(['默认排序', '单价'])
    expect(layOut([facing, rooms]).tabs.map(({ panel }) => panel)).toEqual(['list', 'chips'])
    // With no room for separate tabs, all five filters end up in one untitled tab.
    expect(layOut(all, 0).tabs).toMatchObject([{ title: '', filters: { length: 5 } }])
  })

  // The strip holds a lone flat filter, but a lone filter with children needs a cascade and
  // therefore a tab.
  test('shows a single filter as tabs, or as a tree if its options have children', () => {
    expect(layOut([facing])).toMatchObject({ tabs: [], strip: facing, sort: { key: 'order' } })
    expect(layOut([line])).toEqual({
      tabs: [
        expect.objectContaining({
          key: 'mulCate',
          title: '地铁',
          filters: [{ ...line, title: '分类', second_key: 'line' }],
        }),
      ],
    })
    expect(layOut([unknown, unknown])).toEqual({ tabs: [] })
  })
})
