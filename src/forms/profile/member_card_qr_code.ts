/*
 * Builds the form to change the picture of one's WeChat QR code.
 */
import { image } from '../shared/fields'
import { profileItem } from '../shared/profile'

export default profileItem(image('card_qr_code', '微信二维码'))
