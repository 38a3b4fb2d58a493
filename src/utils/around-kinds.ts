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

interface Place {
  id: number
  title?: string
  map?: string
}

/**
 * Returns the link to a map that shows what is near a place, such as a home. If the link contains the place's
 * `object_type`, for example "houses", the map starts a search at once. It searches for the kind of places at `index`
 * in `AROUND_KINDS`, by default the first kind.
 */
export const surroundingsPage = ({ id, map, title }: Place, object_type?: string, index?: number) =>
  ({
    name: 'housesMapHouse',
    query: { map, id, object_type, index: index || undefined },
    given: { values: { title } },
  }) as const satisfies Location
