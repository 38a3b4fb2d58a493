/*
 * Builds the form to change the nickname in one's profile.
 */
import { text } from '../shared/fields'
import { profileItem } from '../shared/profile'

export default profileItem(text('nickname', '昵称'))
