import { radio, section } from '../shared/fields'
import { listingFields } from '../shared/listing'
import type { FormFileRecord } from '../types'

/** Fields for the rent. Before the payment method, `sort` leaves a gap for the lease terms that a form adds. */
export default {
  data: listingFields(
    section('价格信息', 5000),
    'rent',
    'zj_unit',
    radio('fkfs', '付款方式', { sort: 5300, set_data: 'rent_fkfs' }),
  ),
} satisfies FormFileRecord
