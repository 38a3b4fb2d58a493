import { hidden, star } from '../shared/fields'
import { aspects, review } from '../shared/review'

/** The form to review a project or a community. */
export default review({
  stars: star('average_score', '评分', {
    required: true,
    value: 1,
    options: aspects(
      ['价格', '项目性价比情况'],
      ['地段', '项目所处地理位置情况'],
      ['交通', '项目到交通实际距离远近'],
      ['配套', '配套与项目的距离及规模大小'],
      ['环境', '项目内绿化及周边污染情况'],
    ),
  }),
  tags: 'comment_community_tag',
  subject: [
    hidden('object_id', '新房id', { required: true }),
    hidden('object_type', '评论类型', { required: true, value: 'houses' }),
  ],
})
