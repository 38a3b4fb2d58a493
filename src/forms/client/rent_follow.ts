import type { FormFileRecord } from '../types'
import inheritFollow from './inherit_follow'

/** The form for a follow-up of an appointment to view a home to let. */
export default {
  url: 'admin/rent/appointment/follow/create',
  follows_up: true,
  inherit: [inheritFollow],
  data: [],
} satisfies FormFileRecord
