import type { FormFileRecord } from '../types'
import inheritFollow from './inherit_follow'

/** Follows up a viewing of a home to let. */
export default {
  url: 'admin/rent/appointment/follow/create',
  follows_up: true,
  inherit: [inheritFollow],
  data: [],
} satisfies FormFileRecord
