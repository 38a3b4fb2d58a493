import { SQM } from '@/utils/presenters'
import { contactName, contactPhone } from '../shared/common'
import { image, section, simple, video } from '../shared/fields'
import { listingFields, vary } from '../shared/listing'
import { asListed, forHomes, publicSearch } from '../shared/one-page'
import type { FormFileRecord } from '../types'

const HOME_KINDS = ['rent_zhuzhai', 'rent_gongyu', 'zhuzhai', 'rent_bieshu', 'rent_jiudian', 'rent_qita']

/** Keys without a field in this form. For a home, they are posted as empty texts, because `filter_field` lists them. */
const POSTED_EMPTY = ['chu', 'yangtai', 'fyld', 'xqjs', 'zbpt', 'jtcx']

/** The short form to publish a home to let. The page passes the promotion plans that the user can buy. */
export default {
  url: 'admin/rent/simple-publish',
  filter_field: {
    key: 'cate_type',
    data: {
      key_rent_xiezilou: ['office_level', 'office_type', 'office_ts'],
      key_rent_shangpu: ['shop_hy', 'shop_type', 'shop_ts'],
      ...forHomes(HOME_KINDS, POSTED_EMPTY),
    },
  },
  data: asListed(
    listingFields(
      section('出租-基本属性'),
      vary('rent_community', publicSearch),
      'community_id',
      vary('rent_kind', { label: '出租类型' }),
      'region',
      'rent',
      'zj_unit',
      vary('rent_mj', { unit: SQM }),
      'shi',
      'ting',
      'wei',
      section('详情设置'),
      'title',
      image('tujis', '房源图集', {
        required: true,
        multiple: true,
        crop_width: 700,
        crop_height: 500,
        set_data_system: 'default.tujis_num',
        tips: '房源图片大小，宽700px 高500px或按此正比例尺寸',
      }),
      video('up_video', '上传视频'),
      vary('address', { type: 'hidden' }),
      vary('rent_map', { type: 'hidden' }),
      vary('zxcd', { required: true }),
      vary('cx', { required: true }),
      vary('rent_szlc', { required: true }),
      'rent_zlc',
      'fwpt',
      'fyts_rent',
      'content',
      section('推广方式'),
      simple('rents', '推广配置'),
      section('其他设置'),
      contactName('xingming', '联系人'),
      contactPhone('phone', { label: '联系人电话' }),
      'entrust_id',
    ),
  ),
} satisfies FormFileRecord
