import { hidden, section } from '../shared/fields'
import type { FormFileRecord } from '../types'

/**
 * The form for the home that a client is looking for. The server defines most of its fields, because each site has its
 * own questions.
 */
export default {
  url: 'admin/client/demand/update',
  submit_text: '更新需求',
  remote_resource: true,
  data: [section('客户需求信息'), hidden('client_id', '客户id', { required: true })],
} satisfies FormFileRecord
