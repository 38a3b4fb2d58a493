import { checkbox, image, radio, section, text } from '../shared/fields'
import { listingFields, whereabouts, rooms, vary } from '../shared/listing'
import type { FormFileRecord } from '../types'
import { saleBlocks } from './blocks'

/** The form to publish a home for sale. */
export default {
  url: 'admin/sale/create',
  inherit: saleBlocks,
  data: listingFields(
    section('二手房-基本属性'),
    'sale_kind',
    'sale_community',
    'community_id',
    ...whereabouts,
    radio('fwjg', '房屋结构', { set_data: 'fwjg' }),
    'zxcd',
    'cx',
    'fl',
    checkbox('arch', '建筑类型', { set_data: 'jianzhuleixing' }),
    text('ratio', '梯户比例', { tips: '例如：两梯四户' }),
    'period',
    'szlc',
    'zlc',
    'mj',
    'fwpt',
    'fyts',
    ...rooms,
    'hxmd',
    'yzxt',
    'sffx',
    'xqpt',
    'fwjs',
    { ...section('二手房-交易属性', 8000), key: 'jysxtit', value: '' },
    checkbox('tradeal', '交易权属', { sort: 8010, set_data: 'jyqs' }),
    text('mortgage', '抵押信息', { sort: 8020, tips: '分为有抵押和无抵押' }),
    image('replaces', '房本备件', { sort: 8030 }),
    vary('kfsj', { sort: 8040 }),
    'entrust_id',
  ),
} satisfies FormFileRecord
