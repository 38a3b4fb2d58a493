import { hidden } from '../shared/fields'
import type { FormFileRecord } from '../types'
import rententrust from './rententrust'

/** The form in which an owner asks a certain broker to let their home. */
export default {
  ...rententrust,
  data: [...rententrust.data, hidden('be_entrust_id', '委托人id', { sort: 20 })],
} satisfies FormFileRecord
