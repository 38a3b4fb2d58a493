import { hidden, number } from '../shared/fields'
import type { FormFileRecord } from '../types'
import inheritEntrust from './inherit_entrust'

/** The form in which an owner asks for a broker to let their home. */
export default {
  url: 'admin/rent/entrust/create',
  inherit: [inheritEntrust],
  data: [
    number('czj', '租金', { sort: 8, value: undefined, unit: '元/月' }),
    hidden('object_type', '类型', { required: true, value: 'rents' }),
  ],
} satisfies FormFileRecord
