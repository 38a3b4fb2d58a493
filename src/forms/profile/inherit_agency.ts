import { text, textarea } from '../shared/fields'
import { portrait, servedRegions } from '../shared/profile'
import type { FormFileRecord } from '../types'

/** Fields for the public profile of an agency. */
export default {
  data: [
    text('nickname', '公司名称', { required: true }),
    text('company', '公司简称', { required: true }),
    portrait('公司logo', { value: undefined }),
    servedRegions('default.broker_region_num'),
    text('address', '公司地址', { required: true }),
    textarea('dpgg', '店铺公告', { required: true }),
  ],
} satisfies FormFileRecord
