import { number, text, textarea } from '../shared/fields'
import { knownCommunities, knownCommunityIds, portrait, servedRegions } from '../shared/profile'
import type { FormFileRecord } from '../types'

/** Fields for the public profile of a broker. */
export default {
  data: [
    text('nickname', '姓名', { required: true }),
    portrait('上传头像'),
    servedRegions('default.broker_region_num'),
    knownCommunities({
      required: true,
      set_data_system: 'default.broker_community_num',
      tips: '1.输入小区名称进行搜索,关联熟悉小区，方便用户能更加准确找到您\n2. 熟悉小区必须填写，否则无法提交',
    }),
    textarea('dpgg', '店铺公告', { required: true }),
    number('cynx', '从业年限', { required: true, unit: '年' }),
    knownCommunityIds,
  ],
} satisfies FormFileRecord
