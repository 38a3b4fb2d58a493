/*
 * Builds the upgrade form for a sales office from its profile fragment.
 */
import { upgradeTo } from '../shared/profile'
import inheritCompany from './inherit_company'

export default upgradeTo('company', inheritCompany)
