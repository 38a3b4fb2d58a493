import type { SchoolRecord } from '@/api/records/school'
import { cases } from '../city/cases'
import { communities } from '../city/communities'
import { houses } from '../city/houses'
import { isOnOffer, kindOf, markets, type Market } from '../city/listings'
import type { School } from '../city/schools'
import { distance, type Db } from '../core'
import { placeOf } from '../settings/places'
import { offeredIn } from './communities'
import { placeTitles } from './titles'

/** How far a school's district reaches, in metres. */
const DISTRICT = 1500
/** How far its surroundings reach: the site's "around_bind_distance". */
const SURROUNDINGS = 3000

export function schoolCard(school: School, db: Db): SchoolRecord {
  const isNear = ({ map }: { map?: string }) => !!map && distance(map, school.map ?? '') < DISTRICT
  return {
    ...school,
    ...placeTitles(school),
    community_count: communities.all(db).filter(isNear).length,
    house_count: houses.all(db).filter(isNear).length,
  }
}

/** With the communities that it serves: the nearest ones. */
export function schoolRow(school: School, db: Db): SchoolRecord {
  const point = school.map || placeOf(school.region)!.map
  const matched = communities
    .all(db)
    .filter(({ agent_ids }) => agent_ids.length)
    .toSorted((a, b) => distance(a.map!, point) - distance(b.map!, point))
    .slice(0, school.id === cases.school.complete ? 7 : 2 + (school.id % 3))
  return {
    ...schoolCard(school, db),
    communities: matched.map((community) => ({
      id: community.id,
      title: community.title,
      dj: community.dj,
      sales_on_count: offeredIn(db, 'sales', community),
      rents_on_count: offeredIn(db, 'rents', community),
    })),
  }
}

export function schoolPage(school: School, db: Db): SchoolRecord {
  const homesAround = (market: Market) =>
    markets[market]
      .all(db)
      .filter((listing) => isOnOffer(listing) && kindOf(listing) === 'dwelling')
      .filter(({ map = '', region }) =>
        school.map ? distance(map, school.map) <= SURROUNDINGS : region === school.region,
      )
  const forSale = homesAround('sales')
  const prices = (field: 'zj' | 'dj') => forSale.map((home) => Number(home[field])).filter(Boolean)
  const isPriced = school.id !== cases.school.unpriced && forSale.length > 0
  return {
    ...schoolRow(school, db),
    sale_count: forSale.length,
    rent_count: homesAround('rents').length,
    ...(isPriced && { min_zj: Math.min(...prices('zj')), min_dj: Math.min(...prices('dj')) }),
    ...(isPriced && school.id !== cases.school.lowestPriceOnly && { max_dj: Math.max(...prices('dj')) }),
  }
}
