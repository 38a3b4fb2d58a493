/*
 * Builds the form to change the announcement of one's shop.
 */
import { textarea } from '../shared/fields'
import { profileItem } from '../shared/profile'

export default profileItem(textarea('dpgg', '店铺公告'))
