import type { FormFileRecord } from '../types'
import redCheck from './red_check'

/** The form to redeem the code of a group buy. Its label for the code is "红包码" (red packet code), too. */
export default {
  ...redCheck,
  url: 'admin/houses/groupbuy/enroll/verify',
} satisfies FormFileRecord
