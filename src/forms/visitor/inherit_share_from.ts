import { hidden } from '../shared/fields'
import type { FormFileRecord } from '../types'

/** Tells the server which shared page a lead came from, and what it is about. */
export default {
  data: [
    hidden('share_from', '分享人id', { sort: 100 }),
    hidden('title', '分享标题', { sort: 1000 }),
    hidden('spm', '分享标识', { sort: 1000 }),
  ],
} satisfies FormFileRecord
