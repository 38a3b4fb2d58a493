import { transferOf } from '../shared/transfer'
import rentShop from './rent_shop'

/** Hands a shop's business and lease to a successor. */
export default transferOf(rentShop)
