import { transferOf } from '../shared/transfer'
import rentLand from './rent_land'

/** Hands the lease of land to a successor. */
export default transferOf(rentLand)
