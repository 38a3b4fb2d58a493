import { SQM } from '@/utils/presenters'
import { roomCount } from '../shared/common'
import { number, text } from '../shared/fields'
import type { FormFileRecord } from '../types'

/** Fields for a home that its owner wants a broker to sell or let. */
export default {
  data: [
    text('title', '标题', { sort: 1, required: true }),
    roomCount('shi', { sort: 2 }),
    roomCount('ting', { sort: 3 }),
    roomCount('wei', { sort: 4 }),
    roomCount('chu', { sort: 5 }),
    roomCount('yangtai', { sort: 6 }),
    number('mj', '面积', { sort: 7, required: true, unit: SQM }),
    text('fd_name', '联系人', { sort: 9, required: true }),
    text('fd_phone', '手机', { sort: 10, required: true, rules: ['isTel'], autocomplete: 'tel' }),
  ],
} satisfies FormFileRecord
