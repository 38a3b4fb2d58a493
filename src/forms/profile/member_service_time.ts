/*
 * Builds the form to change one's service time, using the shared field unchanged.
 */
import { profileItem, serviceTime } from '../shared/profile'

export default profileItem(serviceTime)
