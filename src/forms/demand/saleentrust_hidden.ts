import { hidden } from '../shared/fields'
import type { FormFileRecord } from '../types'
import saleentrust from './saleentrust'

/** Entrusts a sale to one chosen broker. */
export default {
  ...saleentrust,
  data: [...saleentrust.data, hidden('be_entrust_id', '委托人id', { sort: 20 })],
} satisfies FormFileRecord
