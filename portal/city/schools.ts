import type { SchoolRecord } from '@/api/records/school'
import { random, table, times } from '../core'
import { quarters } from '../settings/places'
import { inTurn, picture, spotIn } from './sketching'

export type School = Omit<SchoolRecord, 'region_title' | 'community_count' | 'house_count'>

/** Every quarter has a primary school; the first ones a middle school too. */
function school(id: number): School {
  const dice = random(`school ${id}`)
  const quarter = inTurn(quarters, id)
  const school_type_title = id > quarters.length ? '中学' : '小学'
  return {
    id,
    title: `${quarter.title}实验${school_type_title}`,
    ...spotIn(dice, quarter),
    thumb: picture('school', id),
    school_type_title,
    leibie_title: dice.pick(['公立', '公立', '民办']),
    jibie_title: dice.pick(['省重点', '市重点', '区重点']),
  }
}

export const schools = table<School>('Around', () => times(quarters.length + 3, school))
