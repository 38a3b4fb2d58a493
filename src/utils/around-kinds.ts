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
 * Returns the link to a map on which the user can search for places near a home. With `object_type`, whatever its
 * value, the map searches as soon as it opens, for the kind of place at `index` in `AROUND_KINDS`. By default, this is
 * the first kind. Without `object_type`, the map only does so for the other kinds.
 */
export const surroundingsPage = ({ id, map, title }: Home, object_type?: string, index?: number) =>
  ({
    name: 'housesMapHouse',
    query: { map, id, object_type, index: index || undefined },
    given: { values: { title } },
  }) as const satisfies Location
