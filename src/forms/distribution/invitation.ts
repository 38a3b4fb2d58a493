import { picksId } from '../shared/common'
import { autocomplete, hidden } from '../shared/fields'
import type { FormFileRecord } from '../types'

/** The form to invite a sales adviser to work for one of the user's projects. */
export default {
  url: 'admin/adviser/invitation/create',
  data: [
    autocomplete('adviser_title', '置业顾问', {
      required: true,
      ...picksId('search/user', 'user_id', { account_type: 'adviser' }),
      complete_key: 'nickname',
      tips: '必须选择请求返回的置业顾问，手动填写名称无效',
    }),
    hidden('user_id', '会员id', { required: true }),
    autocomplete('title', '入驻楼盘', {
      sort: 4,
      required: true,
      placeholder: '输入关键词搜索',
      ...picksId('search/houses', 'house_id', { user_id: '[user_id]' }),
    }),
    hidden('house_id', '房源ID', { sort: 5, required: true }),
  ],
} satisfies FormFileRecord
