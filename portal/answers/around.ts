/*
 * Collects the facilities around a map point into one flat list, in the order traffic, school,
 * hospital, shopping. Schools and stations are measured against the point, while the made-up ones
 * join the nearest street's title to a suffix. An empty list comes back without a point.
 */
import type { AroundRecord } from '@/api/records/parts'
import { kmOf, streetNear } from '../city/geography'
import { schools } from '../city/schools'
import { distance, type Db } from '../core'
import { stations } from '../settings/places'

const REACH = 3000

/**
 * Returns facilities near a point: the city's schools and stations, and made-up ones named after the nearest street.
 */
export function placesNear(db: Db, map?: string): AroundRecord[] {
  if (!map) return []
  // Drops places at `REACH` or beyond before it sorts and cuts, so a group can hold fewer than
  // `count` entries.
  const nearest = <Place extends { map?: string }>(places: Place[], count: number) =>
    places
      .map((place) => ({ place, away: distance(map, place.map ?? '') }))
      .filter(({ away }) => away < REACH)
      .sort((a, b) => a.away - b.away)
      .slice(0, count)
      .map(({ place }) => place)
  const street = streetNear(kmOf(map)).title
  const group = (category: string, category_title: string, places: { id?: number; title: string }[]) =>
    places.map(({ id = 0, title }) => ({ id, title, category: `around_${category}`, category_title }))
  const named = (...kinds: string[]) => kinds.map((kind) => ({ title: street + kind }))
  return [
    ...group('traffic', '交通', [...nearest(stations, 2), ...named('公交站')]),
    ...group('school', '学校', nearest(schools.all(db), 2)),
    ...group('hospital', '医院', named('社区医院')),
    ...group('shopping', '购物', named('购物中心', '生鲜超市')),
  ]
}
