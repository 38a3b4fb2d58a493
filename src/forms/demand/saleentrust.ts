import { hidden, number } from '../shared/fields'
import type { FormFileRecord } from '../types'
import inheritEntrust from './inherit_entrust'

/** The form in which an owner asks for a broker to sell their home. */
export default {
  url: 'admin/sale/entrust/create',
  inherit: [inheritEntrust],
  data: [
    number('zj', '售价', { sort: 8, value: undefined, unit: '万' }),
    hidden('object_type', '类型', { required: true, value: 'sales' }),
  ],
} satisfies FormFileRecord
