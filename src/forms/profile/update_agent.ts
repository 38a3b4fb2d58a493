/*
 * Builds the upgrade form for a broker from the broker's profile fragment.
 */
import { upgradeTo } from '../shared/profile'
import inheritAgent from './inherit_agent'

export default upgradeTo('agent', inheritAgent)
