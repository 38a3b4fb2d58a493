/*
 * Builds each school from its id alone: the id chooses the quarter and the kind, and a dice keyed
 * by the id supplies the other details.
 */
import type { SchoolRecord } from '@/api/records/school'
import { random, table, times } from '../core'
import { quarters } from '../settings/places'
import { cases, withCases } from './cases'
import { gallery, inTurn, paragraphs, picture, spotIn } from './sketching'

export type School = Omit<SchoolRecord, 'region_title' | 'community_count' | 'house_count'>

/** Generates a school. Every quarter has a primary school, and the first ones also have a middle school. */
function school(id: number): School {
  const dice = random(`school ${id}`)
  const quarter = inTurn(quarters, id)
  // As inTurn wraps around, N quarters give primary schools for ids 1 to N, and middle schools in
  // quarters 1 to 3 for ids N + 1 to N + 3.
  const school_type_title = id > quarters.length ? '中学' : '小学'
  return {
    id,
    title: `${quarter.title}实验${school_type_title}`,
    ...spotIn(dice, quarter),
    thumb: picture('school', id),
    school_type_title,
    leibie_title: dice.pick(['公立', '公立', '民办']),
    jibie_title: dice.pick(['省重点', '市重点', '区重点']),
    tujis: gallery('school', id, 3),
    clicks: dice.int(300, 6000),
    content: paragraphs(
      `学校创办于${dice.int(1958, 2012)}年，现有${dice.int(24, 48)}个教学班，校园里有图书馆、游泳馆和标准操场。`,
      '招生范围每年五月公布，以教育部门当年的划片为准。',
    ),
  }
}

/**
 * The override empties map only after spotIn has derived the metro station from it, so the address
 * and metro keys stay.
 */
export const schools = table<School>('Around', () =>
  withCases(times(quarters.length + 3, school), cases.school, { withoutMap: { map: '' } }),
)
