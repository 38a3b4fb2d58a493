/*
 * Builds the upgrade form for an adviser from the adviser's profile fragment.
 */
import { upgradeTo } from '../shared/profile'
import inheritAdviser from './inherit_adviser'

export default upgradeTo('adviser', inheritAdviser)
