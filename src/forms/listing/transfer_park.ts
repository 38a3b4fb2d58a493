import { transferOf } from '../shared/transfer'
import { parkingToLet } from './rent_park'

/** Hands the lease of a parking space to a successor. */
export default transferOf(parkingToLet({ noun: '房源', tagsLabel: '房源标签' }))
