import type { FormFileRecord } from '../types'
import redCheck from './red_check'

/** Redeems the code of a group buy. The code's label is the red packet's here too. */
export default {
  ...redCheck,
  url: 'admin/houses/groupbuy/enroll/verify',
} satisfies FormFileRecord
