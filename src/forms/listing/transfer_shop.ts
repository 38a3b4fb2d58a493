import { transferOf } from '../shared/transfer'
import rentShop from './rent_shop'

/** The form to find a successor for a shop's business and lease. */
export default transferOf(rentShop)
