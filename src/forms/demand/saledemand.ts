import { number } from '../shared/fields'
import type { FormFileRecord } from '../types'
import inheritDemand from './inherit_demand'

/** The form for a request to buy a home. */
export default {
  url: 'admin/sale/demand/create',
  inherit: [inheritDemand],
  data: [number('zj', '预算金额', { sort: 6, value: 0, unit: '万元' })],
} satisfies FormFileRecord
