import { hidden } from '../shared/fields'
import type { FormFileRecord } from '../types'
import saleentrust from './saleentrust'

/** The form in which an owner asks a certain broker to sell their home. */
export default {
  ...saleentrust,
  data: [...saleentrust.data, hidden('be_entrust_id', '委托人id', { sort: 20 })],
} satisfies FormFileRecord
