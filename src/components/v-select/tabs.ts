/** Arranges the filters of a page in tabs. */
import type { SortOption } from '@/setting'
import { isOn } from '@/utils'
import type { Filter } from './filters'

export interface Tab {
  key: string
  title: string
  panel: 'cascade' | 'list' | 'chips' | 'sort'
  filters: Filter[]
  /** The tab is highlighted while one of these has a value. */
  highlightKeys: string[]
}

interface Bar {
  tabs: Tab[]
  /** The only filter of the page, if it has no second level. It is shown as a row of chips instead of a tab. */
  strip?: Filter
  sort?: Tab
}

interface BarOptions {
  /** How many tabs the bar shows before the tab "更多", which contains the other filters. */
  selectNumber: number
  priceTitle: string
  sortOptions: SortOption[]
}

function group(key: string, title: string, panel: Tab['panel'], filters: Filter[], otherKeys: string[] = []): Tab[] {
  const highlightKeys = [...filters.flatMap((filter) => [filter.key, filter.secondKey ?? []].flat()), ...otherKeys]
  return filters.length ? [{ key, title, panel, filters, highlightKeys }] : []
}

function ownTab(filter: Filter): Tab {
  const { key, title, is_multi } = filter
  return { key, title, panel: isOn(is_multi) ? 'chips' : 'list', filters: [filter], highlightKeys: [key] }
}

function sortTab(options: SortOption[]): Tab | undefined {
  if (!options.length) return undefined
  const order = { key: 'order', title: '排序', nodes: [{ title: '默认排序', key: '' }, ...options] }
  return { ...ownTab(order), panel: 'sort', highlightKeys: [] }
}

function loneFilter(filter: Filter, sort?: Tab): Bar {
  if (!filter.nodes.some(({ nodes }) => nodes?.length)) return { tabs: [], strip: filter, sort }
  const tree = { ...filter, title: '分类', second_key: filter.key }
  return { tabs: [{ ...ownTab(filter), key: 'mulCate', panel: 'cascade', filters: [tree] }] }
}

export function barOf(filters: Filter[], { selectNumber, priceTitle, sortOptions }: BarOptions): Bar {
  const sort = sortTab(sortOptions)
  if (filters.length === 1) return loneFilter(filters[0]!, sort)

  const usable = filters.filter(({ nodes }) => nodes.length > 1)
  const ofType = (type: string) => usable.filter((filter) => filter.type === type)
  const all = [
    // `map` contains the surroundings of a school. It has no options.
    ...group('location', '位置', 'cascade', ofType('cate'), ['map']),
    ...group('selectPrice', priceTitle, 'cascade', ofType('price')),
    ...usable.filter(({ type }) => type !== 'cate' && type !== 'price').map(ownTab),
  ]
  const rest = all.slice(selectNumber).flatMap((tab) => tab.filters)
  const tabs = [...all.slice(0, selectNumber), ...group('moreSelect', selectNumber ? '更多' : '', 'chips', rest)]
  return { tabs, sort: tabs.length ? sort : undefined }
}
