/*
 * Builds the certification form for a business licence from one required picture.
 */
import { image } from '../shared/fields'
import { certification } from '../shared/profile'

export default certification(image('value', '营业执照图片', { required: true }))
