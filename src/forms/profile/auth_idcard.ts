/*
 * Builds the certification form for an identity card from one required picture.
 */
import { image } from '../shared/fields'
import { certification } from '../shared/profile'

export default certification(image('value', '身份证图片', { required: true }))
