import { hidden, section } from '../shared/fields'
import { listingFields, rooms } from '../shared/listing'
import type { FormFileRecord } from '../types'
import { rentBlocks } from './blocks'

/** The form to publish a home to let. */
export default {
  url: 'admin/rent/create',
  inherit: rentBlocks,
  data: listingFields(
    hidden('rent_type', '出租类型', { required: true, value: 'chuzuchushou' }),
    section('出租-基本属性'),
    'rent_kind',
    'rent_community',
    'community_id',
    'region',
    'cate_line',
    'address',
    'rent_map',
    'zxcd',
    'cx',
    'fl',
    'rent_szlc',
    'rent_zlc',
    'zlfs',
    'rent_mj',
    'fwpt',
    'fyts_rent',
    ...rooms,
    'fyld',
    'xqjs',
    'zbpt',
    'jtcx',
    'entrust_id',
  ),
} satisfies FormFileRecord
