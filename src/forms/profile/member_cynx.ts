/*
 * Builds the form to change one's length of professional experience, in years.
 */
import { number } from '../shared/fields'
import { profileItem } from '../shared/profile'

export default profileItem(number('cynx', '从业年限', { unit: '年' }))
