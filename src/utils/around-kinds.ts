import type { Location } from '@/runtime'

/**
 * The kinds of places that the map can search for around a home. `name` is also the search term. Do not change the
 * order, because URLs contain the index of a kind.
 */
export const AROUND_KINDS = [
  { name: '交通', icon: 'icontraffic', color: 'var(--blue)' },
  { name: '教育', icon: 'iconschool', color: '#7c5cf0' },
  { name: '医疗', icon: 'iconhospital', color: 'var(--brand)' },
  { name: '商业', icon: 'iconshop', color: 'var(--green)' },
  { name: '餐饮', icon: 'iconfood', color: 'var(--orange)' },
] as const

interface Home {
  id: number
  title?: string
  map?: string
}

/**
 * Returns the link to a map of a home's surroundings. On this map, the user can search for a kind of place near the
 * home, such as schools. Without `object_type` and `index`, the map only shows the home until the user selects a kind.
 *
 * `object_type` is the type of the home's record, such as "houses". If the link contains it, the map searches as soon
 * as it opens. `index` is the position in `AROUND_KINDS` of the kind to search for: 1 for schools, for example. The
 * default is 0, for public transport.
 */
export const surroundingsPage = ({ id, map, title }: Home, object_type?: string, index?: number) =>
  ({
    name: 'housesMapHouse',
    query: { map, id, object_type, index: index || undefined },
    given: { values: { title } },
  }) as const satisfies Location
