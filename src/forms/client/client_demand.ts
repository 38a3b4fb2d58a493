import { hidden, section } from '../shared/fields'
import type { FormFileRecord } from '../types'

/** What a client is looking for. Each site defines the questions itself. */
export default {
  url: 'admin/client/demand/update',
  submit_text: '更新需求',
  remote_resource: true,
  data: [section('客户需求信息'), hidden('client_id', '客户id', { required: true })],
} satisfies FormFileRecord
