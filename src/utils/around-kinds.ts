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
 * Returns the link to a map on which the user can search for places near a home. The arguments determine what the map
 * searches for as soon as it opens:
 *
 * - With an `index` above 0, it searches for the kind of place at this position in `AROUND_KINDS`, for example 1 for
 *   schools.
 * - With only an `object_type`, such as "houses", it searches for public transport. Every type has this effect, because
 *   the map only checks whether there is one.
 * - With neither, it does not search until the user selects a kind of place.
 */
export const surroundingsPage = ({ id, map, title }: Home, object_type?: string, index?: number) =>
  ({
    name: 'housesMapHouse',
    query: { map, id, object_type, index: index || undefined },
    given: { values: { title } },
  }) as const satisfies Location
