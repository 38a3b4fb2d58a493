import type { Location } from '@/runtime'

/** The kinds of places to search for around a location. `name` is the search term; URLs contain the index. */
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

/** Returns the location of the map around a place. With `object_type` and an index it opens with that kind. */
export const surroundingsPage = ({ id, map, title }: Place, object_type?: string, index?: number) =>
  ({
    name: 'housesMapHouse',
    query: { map, id, object_type, index: index || undefined },
    given: { values: { title } },
  }) as const satisfies Location
