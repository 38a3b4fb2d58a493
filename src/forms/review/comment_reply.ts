import { hidden } from '../shared/fields'
import { opinion } from '../shared/review'
import type { FormFileRecord } from '../types'

/** The form in which the owner of a shop replies to a review. */
export default {
  url: 'admin/comment/create',
  submit_text: '提交回复',
  data: [
    opinion('回复内容'),
    hidden('object_id', '店铺id', { required: true }),
    hidden('pid', '评论id', { required: true }),
    hidden('object_type', '提交类型', { required: true, value: 'users' }),
  ],
} satisfies FormFileRecord
