import { picksId } from '../shared/common'
import { autocomplete, hidden } from '../shared/fields'
import type { FormFileRecord } from '../types'

/** The form in which a sales adviser applies to work for a project. */
export default {
  url: 'adviser/house/apply',
  data: [
    autocomplete('house_title', '入驻楼盘', { required: true, ...picksId('search/houses', 'house_id') }),
    hidden('house_id', '楼盘id', { required: true }),
  ],
} satisfies FormFileRecord
