import { hidden, textarea } from '../shared/fields'
import type { FormFileRecord } from '../types'

/** The form for an adviser's follow-up of a request for help in finding a home. It closes the request. */
export default {
  url: 'admin/houses/help/update',
  data: [textarea('content', '跟进内容', { required: true }), hidden('status', '状态', { required: true, value: 1 })],
} satisfies FormFileRecord
