import type { FormFileRecord } from '../types'
import { number } from './fields'

const LEASE_TERMS = ['qzq', 'mzq', 'condo_tour_price', 'condo_tour_discount']

/**
 * Returns the form in which a tenant looks for a successor for their lease. It is the form for a rental listing, but
 * asks for a transfer fee and the remaining lease instead of the lease terms.
 */
export function transferOf(rental: FormFileRecord): FormFileRecord {
  const kept = (rental.data ?? []).filter(({ key = '' }) => !LEASE_TERMS.includes(key))
  return {
    ...rental,
    data: [
      ...kept.map((field) => (field.key === 'flow_type' ? { ...field, value: 'flow_type_zhuanrang' } : field)),
      number('transfer_fee', '转让费', {
        sort: 5200,
        required: true,
        value: 0,
        unit: '万元',
        tips: '填写“0”则默认为无转让费',
      }),
      number('residue_rent_time', '剩余租期', { sort: 5210, required: true, value: 0, unit: '个月' }),
    ],
  }
}
