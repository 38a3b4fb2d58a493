import { schoolPage, schoolRow } from '../../answers/schools'
import { byPlace } from '../../answers/titles'
import { schools } from '../../city/schools'
import { get, list, type Endpoints } from '../../core'

/** The surroundings of homes. The demo only has schools. */
export const schoolDistricts: Endpoints = {
  'GET around/list': list(schools, {
    search: ['title', 'address'],
    fields: { ...byPlace, category: () => 'around_school' },
    view: schoolRow,
  }),
  'GET around/get': get(schools, { view: schoolPage }),
}
