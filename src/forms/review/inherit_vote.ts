import { hidden, image, ueditor, video } from '../shared/fields'
import type { FormFileRecord } from '../types'

/** Fields for a candidate in a vote. */
export default {
  data: [
    image('thumb', '缩略图', { sort: 10, required: true }),
    hidden('votes', '投票数', { sort: 20, value: 0 }),
    ueditor('content', '展示文案(介绍)', { sort: 30, required: true }),
    image('tujis', '风采图集', { sort: 40, multiple: true }),
    video('video', '上传视频', { sort: 50 }),
    hidden('project_id', '项目id', { sort: 60 }),
    hidden('object_id', '对象id', { sort: 70 }),
    hidden('object_type', '对象类型', { sort: 80 }),
  ],
} satisfies FormFileRecord
