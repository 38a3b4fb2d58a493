import { hidden } from '../shared/fields'
import type { FormFileRecord } from '../types'
import inheritFollow from './inherit_follow'

/** The form for a follow-up of a request to rent a home. */
export default {
  url: 'admin/rent/demand/follow/create',
  follows_up: true,
  inherit: [inheritFollow],
  data: [hidden('demand_id', '需求id')],
} satisfies FormFileRecord
