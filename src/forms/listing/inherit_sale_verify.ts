import { section, text } from '../shared/fields'
import type { FormFileRecord } from '../types'

/** Fields for the official verification code of a property for sale. */
export default {
  data: [
    section('房源核验', 9490),
    text('verify_code_number', '核验码', { sort: 9491, tips: '请填写房源核验码，如不填该信息不会显示于前台' }),
    text('verify_code_url', '核验码链接', {
      sort: 9492,
      content: 'link',
      tips: '请填写完整的核验码链接，如填写了则会在前台点击核验码时跳转至相应的查询连接，前提是核验码已填写',
    }),
  ],
} satisfies FormFileRecord
