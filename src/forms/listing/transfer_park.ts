import { transferOf } from '../shared/transfer'
import { parkingToLet } from './rent_park'

/** The form to find a successor for the lease of a parking space. */
export default transferOf(parkingToLet({ noun: '房源', tagsLabel: '房源标签' }))
