/*
 * Describes schools together with the communities, projects and homes around them. The three forms
 * build on each other: `schoolCard` has counts, `schoolRow` adds the communities, and `schoolPage`
 * adds totals and a price range. All of them use `around`, so they agree on what is near.
 */
import type { Located } from '@/api/records/parts'
import type { SchoolRecord } from '@/api/records/school'
import { cases } from '../city/cases'
import { communities } from '../city/communities'
import { houses } from '../city/houses'
import { isOnOffer, kindOf, markets } from '../city/listings'
import { sumOf } from '../city/prices'
import type { School } from '../city/schools'
import { distance, type Db } from '../core'
import { homesIn } from './communities'
import { placeTitles } from './titles'

/** The radius of a school's surroundings in metres, as in the site setting "around_bind_distance". */
const SURROUNDINGS = 3000

/** Returns a filter for records near a school. Without a position, the school's whole region counts as near. */
const around =
  (school: School) =>
  ({ map = '', region }: Located & { map?: string }) =>
    school.map ? !!map && distance(map, school.map) <= SURROUNDINGS : region === school.region

export const schoolCard = (school: School, db: Db): SchoolRecord => ({
  ...school,
  ...placeTitles(school),
  community_count: communities.all(db).filter(around(school)).length,
  house_count: houses.all(db).filter(around(school)).length,
})

/**
 * Counts only dwellings, whereas the counts in `communityCard` include shops and offices.
 */
const communitiesAround = (school: School, db: Db) =>
  communities
    .all(db)
    .filter(around(school))
    .map((community) => ({
      id: community.id,
      title: community.title,
      dj: community.dj,
      sales_on_count: homesIn(db, 'sales', community),
      rents_on_count: homesIn(db, 'rents', community),
    }))

export const schoolRow = (school: School, db: Db): SchoolRecord => ({
  ...schoolCard(school, db),
  communities: communitiesAround(school, db),
})

export function schoolPage(school: School, db: Db): SchoolRecord {
  // Homes are matched by their own position, not through their community. They only serve the
  // price range; the totals below come from the communities.
  const homes = markets.sales
    .all(db)
    .filter((listing) => isOnOffer(listing) && kindOf(listing) === 'dwelling')
    .filter(around(school))
  // Leaves out prices that are missing or 0, because a 0 would become the minimum.
  const prices = (field: 'zj' | 'dj') => homes.map((home) => Number(home[field])).filter(Boolean)
  // Two special schools lack price fields: one has none at all, the other only the minimums. The
  // fields are then absent rather than 0.
  const isPriced = school.id !== cases.school.unpriced && homes.length > 0
  const matched = communitiesAround(school, db)
  return {
    ...schoolRow(school, db),
    sale_count: sumOf(matched, ({ sales_on_count }) => sales_on_count),
    rent_count: sumOf(matched, ({ rents_on_count }) => rents_on_count),
    ...(isPriced && { min_zj: Math.min(...prices('zj')), min_dj: Math.min(...prices('dj')) }),
    ...(isPriced && school.id !== cases.school.lowestPriceOnly && { max_dj: Math.max(...prices('dj')) }),
  }
}
