import { transferOf } from '../shared/transfer'
import rentLand from './rent_land'

/** The form to find a successor for the lease of land. */
export default transferOf(rentLand)
