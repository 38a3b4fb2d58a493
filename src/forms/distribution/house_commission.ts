import { hidden, number, textarea } from '../shared/fields'
import type { FormFileRecord } from '../types'

/** The form to request a payout of the commission. */
export default {
  url: 'admin/distribution/commission/application/create',
  data: [
    number('amount', '提现金额', { required: true, unit: '元' }),
    textarea('remark', '备注', { placeholder: '请填写备注' }),
    hidden('distribution_id', '分销id'),
  ],
} satisfies FormFileRecord
