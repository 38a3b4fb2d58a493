/*
 * Defines the form to ask a question. The ids of the community and the project start empty and are
 * not required.
 */
import { cascader, hidden, textarea } from '../shared/fields'
import type { FormFileRecord } from '../types'

export default {
  url: 'question/create',
  login: true,
  data: [
    textarea('title', '标题', { required: true }),
    cascader('category', '分类', { required: true, set_data: 'ask', value_key: 'key' }),
    hidden('community_id', '小区id'),
    hidden('house_id', '楼盘id'),
  ],
} satisfies FormFileRecord
