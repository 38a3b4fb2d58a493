import type { FormFileRecord } from '../types'
import inheritFollow from './inherit_follow'

/** Follows up a viewing of a home for sale. */
export default {
  url: 'admin/sale/appointment/follow/create',
  follows_up: true,
  inherit: [inheritFollow],
  data: [],
} satisfies FormFileRecord
