import { image, text, textarea } from '../shared/fields'
import { portrait, servedRegions, serviceTime } from '../shared/profile'
import type { FormFileRecord } from '../types'

/** Fields for the public profile of a sales adviser. */
export default {
  data: [
    text('nickname', '姓名', { required: true }),
    portrait('头像'),
    textarea('dpgg', '店铺公告', { required: true }),
    image('image', '工牌照片', { required: true }),
    servedRegions('default.adviser_region_num'),
    serviceTime,
  ],
} satisfies FormFileRecord
