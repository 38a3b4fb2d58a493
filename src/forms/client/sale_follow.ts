import type { FormFileRecord } from '../types'
import inheritFollow from './inherit_follow'

/** The form for a follow-up of an appointment to view a home for sale. */
export default {
  url: 'admin/sale/appointment/follow/create',
  follows_up: true,
  inherit: [inheritFollow],
  data: [],
} satisfies FormFileRecord
