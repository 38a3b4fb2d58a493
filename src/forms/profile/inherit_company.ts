import { text, textarea } from '../shared/fields'
import { portrait } from '../shared/profile'
import type { FormFileRecord } from '../types'

/** Fields for the public profile of a sales office. */
export default {
  data: [
    text('nickname', '公司名称', { required: true }),
    text('company', '公司简称', { required: true }),
    portrait('公司logo'),
    text('address', '公司地址', { required: true }),
    textarea('dpgg', '公司简介', { required: true }),
  ],
} satisfies FormFileRecord
