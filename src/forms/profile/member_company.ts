/*
 * Builds the form to change the short name of one's company.
 */
import { text } from '../shared/fields'
import { profileItem } from '../shared/profile'

export default profileItem(text('company', '公司简称'))
