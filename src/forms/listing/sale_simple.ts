import { SQM } from '@/utils/presenters'
import { contactName, contactPhone, priceTriangle } from '../shared/common'
import { number, section, simple, video } from '../shared/fields'
import { listingFields, vary } from '../shared/listing'
import { asListed, forHomes, publicSearch } from '../shared/one-page'
import type { FormFileRecord } from '../types'

const HOME_KINDS = ['sale_gy', 'sale_zz', 'sale_bs', 'sale_jd', 'sale_other']

/** Keys without a field in this form. For a home, they are posted as empty texts, because `filter_field` lists them. */
const POSTED_EMPTY = [
  'chu',
  'yangtai',
  'hxmd',
  'yzxt',
  'sffx',
  'xqpt',
  'service',
  'jysxtit',
  'tradeal',
  'dyxx',
  'replaces',
  'kfsj',
  'arch',
  'ratio',
  'dianti',
  'nianxian',
  'fwjg',
  'fwjs',
]

/** The short form to publish a home for sale. The page passes the promotion plans that the user can buy. */
export default {
  url: 'admin/sale/simple-publish',
  filter_field: {
    key: 'cate_type',
    data: {
      key_sale_xzl: ['office_level', 'office_type', 'office_ts'],
      key_sale_sp: ['shop_hy', 'shop_type', 'shop_ts'],
      ...forHomes(HOME_KINDS, POSTED_EMPTY),
    },
  },
  data: asListed(
    listingFields(
      section('二手房-基本属性'),
      vary('sale_community', publicSearch),
      'sale_kind',
      'community_id',
      'region',
      'price',
      vary('mj', { unit: SQM }),
      number('dj', '单价', { unit: `元/${SQM}`, tips: '[自动由总价和面积计算出来]', ...priceTriangle.dj }),
      'shi',
      'ting',
      'wei',
      section('详情设置'),
      'title',
      vary('tujis', { required: true, community_img: false }),
      video('up_video', '上传视频'),
      vary('address', { type: 'hidden' }),
      vary('map', { type: 'hidden' }),
      vary('zxcd', { required: true }),
      vary('cx', { required: true }),
      vary('szlc', { required: true }),
      vary('zlc', { required: true }),
      'fwpt',
      'fyts',
      'content',
      section('推广方式'),
      simple('sales', '推广配置'),
      section('其他'),
      contactName('xingming', '联系人'),
      contactPhone('phone'),
      'entrust_id',
    ),
  ),
} satisfies FormFileRecord
