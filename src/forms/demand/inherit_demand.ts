import { SQM } from '@/utils/presenters'
import { contactName, contactPhone, picksId, regionPicker, roomCount } from '../shared/common'
import { autocomplete, hidden, number, textarea } from '../shared/fields'
import type { FormFileRecord } from '../types'

/** Fields for the home that a member wants to buy or rent. */
export default {
  data: [
    autocomplete('community_title', '意向小区', {
      sort: 1,
      ...picksId('search/community', 'community_id'),
      multiple: true,
      tips: '1.输入小区名称进行搜索,关联意向小区，方便经纪人向您推荐合适房源,只有选择搜索到的小区才能关联。',
    }),
    hidden('community_id', '小区id', { sort: 2, required: true }),
    regionPicker({ sort: 3 }),
    roomCount('shi', { sort: 4 }),
    roomCount('ting', { sort: 5 }),
    number('mj', '建筑面积', { sort: 7, value: 0, unit: SQM }),
    textarea('jtyq', '具体要求', { sort: 8 }),
    contactName('xingming', '联系人', { sort: 9 }),
    contactPhone('phone', { sort: 10 }),
  ],
} satisfies FormFileRecord
