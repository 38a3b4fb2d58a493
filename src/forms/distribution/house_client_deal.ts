import { idate, image, number, text } from '../shared/fields'
import type { FormFileRecord } from '../types'

/** The form to record a purchase by a client whom a broker has registered with the project. */
export default {
  url: 'admin/distribution/client/success',
  data: [
    text('room_no', '成交房号', { required: true, tips: '必填项，如 1#-1-401' }),
    number('sale_num', '成交套数', { required: true, value: 1, unit: '套' }),
    number('amount', '成交价格', { required: true, value: 0, unit: '万元' }),
    idate('deal_time', '成交时间', { required: true }),
    image('images', '成交图片', { required: true, multiple: true }),
  ],
} satisfies FormFileRecord
