import { hidden, text, textarea } from '../shared/fields'
import type { FormFileRecord } from '../types'
import inheritShareFrom from './inherit_share_from'

/** The form to send feedback to the site. */
export default {
  url: 'online-question/create',
  inherit: [inheritShareFrom],
  data: [
    text('title', '标题', { required: true }),
    textarea('content', '内容', { required: true }),
    hidden('category', '分类', { required: true }),
  ],
} satisfies FormFileRecord
