/*
 * Builds the form to change the WeChat account name in one's profile.
 */
import { text } from '../shared/fields'
import { profileItem } from '../shared/profile'

export default profileItem(text('wechat_account', '微信号', { content: 'account' }))
