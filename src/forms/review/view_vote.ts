import { picksId } from '../shared/common'
import { autocomplete } from '../shared/fields'
import type { FormFileRecord } from '../types'
import viewVoteUser from './view_vote_user'

/** The form to enter a project as a candidate in a vote. */
export default {
  ...viewVoteUser,
  data: [
    autocomplete('title', '楼盘名称', {
      sort: 0,
      required: true,
      ...picksId('search/houses', 'object_id'),
      update_field: 'object_id,thumb',
      tips: '输入楼盘名称进行搜索,只有选择搜索到的楼盘才能关联。且只能关联自己发布的楼盘',
    }),
  ],
} satisfies FormFileRecord
