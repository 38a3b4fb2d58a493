import { COMMUNITY_TIPS, picksId } from '../shared/common'
import { autocomplete, hidden, text } from '../shared/fields'
import type { FormFileRecord } from '../types'
import inheritDoor from './inherit_door'

/** The form to apply for a new floor plan of a community. */
export default {
  url: 'admin/apply/create',
  inherit: [inheritDoor],
  data: [
    autocomplete('community_title', '小区名称', {
      sort: 1,
      required: true,
      ...picksId('search/community', 'community_id'),
      tips: COMMUNITY_TIPS,
    }),
    hidden('community_id', '小区id', { sort: 2, required: true }),
    text('community_build', '分布', { sort: 14, tips: '分布于哪些楼栋中，多个楼栋用逗号间隔' }),
    hidden('object_type', '模型类型', { sort: 60, value: 'house_types' }),
  ],
} satisfies FormFileRecord
