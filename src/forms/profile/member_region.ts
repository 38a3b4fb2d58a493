/*
 * Builds the form to change one's served regions, without naming a site setting.
 */
import { profileItem, servedRegions } from '../shared/profile'

export default profileItem(servedRegions())
