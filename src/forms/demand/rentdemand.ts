import { number } from '../shared/fields'
import type { FormFileRecord } from '../types'
import inheritDemand from './inherit_demand'

/** The form for a request to rent a home. */
export default {
  url: 'admin/rent/demand/create',
  inherit: [inheritDemand],
  data: [number('zj', '租金', { sort: 6, value: 0, unit: '元/月' })],
} satisfies FormFileRecord
