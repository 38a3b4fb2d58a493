import { picksId } from '../shared/common'
import { autocompleteuser, hidden, image, textarea, video } from '../shared/fields'
import type { FormFileRecord } from '../types'

/** The form in which a broker records a viewing with a client whom they have registered with the project. */
export default {
  url: 'admin/distribution/client/look',
  data: [
    hidden('id', '客户id'),
    image('tujis', '带看图片', { multiple: true }),
    video('video_url', '带看视频'),
    autocompleteuser('look_user_name', '接待顾问', {
      ...picksId('search/user', 'look_user_id', { search_key: 'search', account_type: 'adviser' }),
      complete_key: 'nickname',
    }),
    hidden('look_user_id', '顾问id'),
    hidden('look_position', '带看位置'),
    textarea('look_remark', '带看备注'),
  ],
} satisfies FormFileRecord
