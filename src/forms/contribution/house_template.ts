import { hidden, number, radio, text, textarea } from '../shared/fields'
import type { FormFileRecord } from '../types'

/** The form for a text template for listings. The page passes the categories in which the quota is not used up. */
export default {
  url: 'admin/house-template/create',
  data: [
    radio('template_type', '模板分类', { required: true, options: [], tips: '当额度不够时，无法选择对应的分类' }),
    text('title', '标题', { required: true }),
    textarea('content', '模板内容', { required: true }),
    number('sort', '排序', { value: 1 }),
    hidden('type', '排序', { value: 0 }),
  ],
} satisfies FormFileRecord
