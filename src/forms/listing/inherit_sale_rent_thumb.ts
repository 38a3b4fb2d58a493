import { section, textarea, video } from '../shared/fields'
import { listingFields } from '../shared/listing'
import type { FormFileRecord } from '../types'

const videoHints = {
  placeholder: '请填写第三方视频通用代码,前台调用优先使用本地上传视频',
}

/**
 * Fields for pictures, videos and the description. `sort` leaves a gap between the title and the description, in which
 * the forms place their own long texts.
 */
export default {
  data: listingFields(
    section('房源相册', 6000),
    'thumb',
    'tujis',
    textarea('code_video', '视频地址', { sort: 6030, rules: ['isIframe'], ...videoHints }),
    video('up_video', '上传视频', { sort: 6040, rules: ['isUrl'], ...videoHints }),
    textarea('code_vr', 'VR看房', {
      sort: 6050,
      rules: ['isUrl'],
      placeholder: '请填写第三方vr链接,官方所支持第三方链接请咨询客服',
    }),
    section('房源描述', 7000),
    'title',
    'content',
  ),
} satisfies FormFileRecord
