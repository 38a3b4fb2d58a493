import { hidden } from '../shared/fields'
import type { FormFileRecord } from '../types'

/** Hidden fields with the user who has shared the page, and with the title of the project or listing on the page. */
export default {
  data: [
    hidden('share_from', '分享人id', { sort: 100 }),
    hidden('title', '分享标题', { sort: 1000 }),
    hidden('spm', '分享标识', { sort: 1000 }),
  ],
} satisfies FormFileRecord
