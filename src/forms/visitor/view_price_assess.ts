import { M2 } from '@/utils/presenters'
import { COMMUNITY_TIPS, picksId, roomCount } from '../shared/common'
import { autocomplete, hidden, number, radio } from '../shared/fields'
import type { FormFileRecord } from '../types'

/** The form to estimate the price of a home. It posts the titles of the selected options instead of their keys. */
export default {
  url: 'community/assess',
  submit_text: '开始评估',
  login: true,
  data: [
    autocomplete('community_title', '小区名称', {
      required: true,
      ...picksId('search/community', 'id'),
      tips: COMMUNITY_TIPS,
    }),
    hidden('id', '小区id', { required: true }),
    number('mj', '建筑面积', { required: true, value: 0, unit: M2 }),
    roomCount('shi', { value_key: 'title' }),
    roomCount('ting', { value_key: 'title' }),
    roomCount('wei', { value_key: 'title' }),
    radio('cx', '朝向', { set_data: 'cx', value_key: 'title' }),
    hidden('request_record', '类型', { required: true, value: 1 }),
  ],
} satisfies FormFileRecord
