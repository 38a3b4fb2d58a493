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
 * Returns the link to a map on which the user can search for places near a home, such as schools.
 *
 * - With only the home, the map does not search until the user selects a kind of place.
 * - With `object_type`, the map searches for public transport as soon as it opens. This is the type of the home's
 *   record, such as "houses", but any type has the same effect.
 * - With an `index` above 0, the map searches for another kind of place instead. The `index` is the position of this
 *   kind in `AROUND_KINDS`, for example 1 for schools.
 */
export const surroundingsPage = ({ id, map, title }: Home, object_type?: string, index?: number) =>
  ({
    name: 'housesMapHouse',
    query: { map, id, object_type, index: index || undefined },
    given: { values: { title } },
  }) as const satisfies Location
