import type { FormFileRecord } from '../types'
import inheritFollow from './inherit_follow'

/** Follows up a viewing of a project. */
export default {
  url: 'admin/houses/appointment/follow/create',
  inherit: [inheritFollow],
  data: [],
} satisfies FormFileRecord
