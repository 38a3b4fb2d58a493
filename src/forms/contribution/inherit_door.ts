import { M2 } from '@/utils/presenters'
import { noOrYes, roomCount } from '../shared/common'
import { checkbox, image, number, radio, text } from '../shared/fields'
import type { FormFileRecord } from '../types'

/** Fields for a floor plan. */
export default {
  data: [
    text('title', '标题', { sort: 2, required: true }),
    radio('zlhx', '主力户型', { sort: 3, required: true, value: '0', options: noOrYes }),
    checkbox('hxts', '户型特色', { sort: 4, set_data: 'hxts' }),
    number('dj', '单价', { sort: 5, value: 0, unit: `元/${M2}` }),
    number('ratio', '首付比例', {
      sort: 5,
      value: 3,
      max: 10,
      min: 1,
      unit: '成',
      tips: '参考首付比例。默认为3，最小值为1，最大值为10',
    }),
    number('mj', '建筑面积', { sort: 6, value: 0, unit: M2 }),
    roomCount('shi', { sort: 7, required: true }),
    roomCount('ting', { sort: 8, required: true }),
    roomCount('wei', { sort: 9, required: true }),
    roomCount('chu', { sort: 10, required: true }),
    roomCount('yangtai', { sort: 11, required: true }),
    radio('yimaojian', '衣帽间', { sort: 11, set_data: 'yimaojian' }),
    radio('cate_type', '物业类型', { sort: 12, required: true, set_data: 'cate_type' }),
    image('tujis', '户型图片', {
      sort: 15,
      required: true,
      multiple: true,
      tips: '上传图片建议为1:1规格图片，列表缩略图会默认取图集中第一张图显示',
    }),
    number('sort', '排序', { sort: 50, value: null }),
  ],
} satisfies FormFileRecord
