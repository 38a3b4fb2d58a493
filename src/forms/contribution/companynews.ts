import { hidden, image, text, ueditor } from '../shared/fields'
import type { FormFileRecord } from '../types'

/** The form for a news item on an agency's page. */
export default {
  url: 'admin/news-company/create',
  data: [
    hidden('category', '栏目', { required: true, value: 'gongsidongtai' }),
    text('title', '标题', { required: true }),
    image('thumb', '缩略图', { crop_width: 104, crop_height: 81 }),
    ueditor('content', '内容', { required: true }),
  ],
} satisfies FormFileRecord
