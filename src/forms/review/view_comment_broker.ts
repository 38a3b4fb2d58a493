import { hidden, star } from '../shared/fields'
import { aspects, review } from '../shared/review'

/** The form to review a broker. */
export default review({
  stars: star('score', '评分', {
    required: true,
    value: 1,
    options: aspects(['房源真实'], ['服务态度'], ['专业知识']),
  }),
  tags: 'comment_user_tag',
  subject: [hidden('object_id', '经纪人id', { required: true }), hidden('object_type', '提交类型', { required: true })],
})
