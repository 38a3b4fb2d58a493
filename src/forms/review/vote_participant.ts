import { hidden, image, text, ueditor, video } from '../shared/fields'
import type { FormFileRecord } from '../types'

/**
 * The form to edit one's own candidate in a vote. It has no field `votes`, because posting the old number would remove
 * all votes since the form was opened.
 */
export default {
  url: 'admin/vote/object/create',
  data: [
    text('title', '标题', { required: true }),
    image('thumb', '缩略图', { required: true }),
    ueditor('content', '展示文案(介绍)', { required: true }),
    image('tujis', '风采图集', { multiple: true }),
    video('video', '上传视频'),
    hidden('project_id', '项目id'),
    hidden('id', '对象id'),
  ],
} satisfies FormFileRecord
