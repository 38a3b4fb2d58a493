import type { Location } from '@/runtime'

/** What can be looked for around a place. The name is the search word; the position travels in addresses. */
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

/** The map of what lies around a place; with its type and an index it opens on that kind. */
export const surroundingsPage = ({ id, map, title }: Place, object_type?: string, index?: number) =>
  ({
    name: 'housesMapHouse',
    query: { map, id, object_type, index: index || undefined },
    given: { values: { title } },
  }) as const satisfies Location
