import { regionPicker } from '../shared/common'
import { hidden, image, map, text } from '../shared/fields'
import type { FormFileRecord } from '../types'

/** The form to apply for a new community on the site. */
export default {
  url: 'admin/apply/create',
  data: [
    text('title', '小区名称', {
      required: true,
      rules: [{ sql: { url: 'search/community', query: { title: '[title]' }, message: '该小区名称已经存在' } }],
    }),
    regionPicker(),
    text('address', '小区地址'),
    map('map', '地图'),
    image('thumb', '缩略图', {
      crop_width: 265,
      crop_height: 183,
      tips: '缩略图大小：宽265px ,高183px或该宽高的正例尺寸',
    }),
    hidden('object_type', '模型类型', { value: 'communities' }),
  ],
} satisfies FormFileRecord
