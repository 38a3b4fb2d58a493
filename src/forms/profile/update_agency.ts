/*
 * Builds the upgrade form for an agency from the agency's profile fragment.
 */
import { upgradeTo } from '../shared/profile'
import inheritAgency from './inherit_agency'

export default upgradeTo('agency', inheritAgency)
