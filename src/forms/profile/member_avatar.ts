/*
 * Builds the form to change one's avatar, cropped to a 300 by 300 square.
 */
import { image } from '../shared/fields'
import { profileItem } from '../shared/profile'

export default profileItem(image('avatar', '头像', { crop_width: 300, crop_height: 300 }))
