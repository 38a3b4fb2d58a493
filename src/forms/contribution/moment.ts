import type { FormFileRecord } from '../types'
import inheritMoment from './inherit_moment'

/** A member's post. */
export default {
  url: 'admin/moment/create',
  inherit: [inheritMoment],
  data: [],
} satisfies FormFileRecord
