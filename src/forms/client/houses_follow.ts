import type { FormFileRecord } from '../types'
import inheritFollow from './inherit_follow'

/** Follows up a viewing of a project. */
export default {
  url: 'admin/houses/appointment/follow/create',
  follows_up: true,
  inherit: [inheritFollow],
  data: [],
} satisfies FormFileRecord
