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
 * Returns the link to a map on which the user can search for places near a home. The map can also start a search as
 * soon as it opens:
 *
 * - With an `index` above 0, it searches for the kind of place at this position in `AROUND_KINDS`, for example 1 for
 *   schools.
 * - With the `index` 0 or none, it searches for the first kind, public transport, but only if there is an
 *   `object_type`. The map does not use its value, such as "houses", and only checks whether there is one.
 */
export const surroundingsPage = ({ id, map, title }: Home, object_type?: string, index?: number) =>
  ({
    name: 'housesMapHouse',
    query: { map, id, object_type, index: index || undefined },
    given: { values: { title } },
  }) as const satisfies Location
