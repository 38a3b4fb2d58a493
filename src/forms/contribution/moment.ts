import type { FormFileRecord } from '../types'
import inheritMoment from './inherit_moment'

/** The form for a member's post in the discover feed. */
export default {
  url: 'admin/moment/create',
  inherit: [inheritMoment],
  data: [],
} satisfies FormFileRecord
