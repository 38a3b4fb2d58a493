import { hidden, textarea } from '../shared/fields'
import type { FormFileRecord } from '../types'

/** An adviser's note that closes a find-a-home lead. */
export default {
  url: 'admin/houses/help/update',
  data: [textarea('content', '跟进内容', { required: true }), hidden('status', '状态', { required: true, value: 1 })],
} satisfies FormFileRecord
