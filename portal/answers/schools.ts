import type { SchoolRecord } from '@/api/records/school'
import { communities } from '../city/communities'
import { houses } from '../city/houses'
import type { School } from '../city/schools'
import { distance, type Db } from '../core'
import { placeTitles } from './titles'

/** How far a school's district reaches, in metres. */
const DISTRICT = 1500

export function schoolCard(school: School, db: Db): SchoolRecord {
  const isNear = ({ map }: { map?: string }) => !!map && distance(map, school.map ?? '') < DISTRICT
  return {
    ...school,
    ...placeTitles(school),
    community_count: communities.all(db).filter(isNear).length,
    house_count: houses.all(db).filter(isNear).length,
  }
}
