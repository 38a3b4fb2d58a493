import { hidden, star } from '../shared/fields'
import { aspects, review } from '../shared/review'

/** The form to review a sales adviser. */
export default review({
  stars: star('score', '评分', {
    required: true,
    value: 5,
    options: aspects(['户型分析'], ['服务态度'], ['专业知识']),
  }),
  tags: 'comment_user_tag',
  subject: [
    hidden('object_id', '置业顾问id', { required: true }),
    hidden('object_type', '提交类型', { required: true }),
  ],
})
