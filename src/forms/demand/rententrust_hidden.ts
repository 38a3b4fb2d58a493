import { hidden } from '../shared/fields'
import type { FormFileRecord } from '../types'
import rententrust from './rententrust'

/** Entrusts a letting to one chosen broker. */
export default {
  ...rententrust,
  data: [...rententrust.data, hidden('be_entrust_id', '委托人id', { sort: 20 })],
} satisfies FormFileRecord
