import { hidden, image, textarea, video } from '../shared/fields'
import type { FormFileRecord } from '../types'

/** Fields for a post in the discover feed. */
export default {
  data: [
    hidden('type', '动态类型', { sort: 0, required: true, value: 1 }),
    textarea('content', '内容', { sort: 1, required: true }),
    image('tujis', '图片', { sort: 2, multiple: true }),
    video('video', '上传视频', { sort: 3 }),
  ],
} satisfies FormFileRecord
