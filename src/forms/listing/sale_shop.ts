/*
 * Defines the form to publish a shop for sale, with the property type fixed to `sale_sp`.
 */
import { fixedKind, listingFields, whereabouts, vary } from '../shared/listing'
import type { FormFileRecord } from '../types'
import { saleBlocks } from './blocks'

/**
 * The community is optional here. Selecting one fills `community_id`, `region`, `cate_line`,
 * `address` and `map`, so keep those fields in the list.
 */
export default {
  url: 'admin/sale/create',
  inherit: saleBlocks,
  data: listingFields(
    ...fixedKind('sale_sp'),
    'shop_type',
    'shop_community',
    'community_id',
    ...whereabouts,
    'manage_state',
    'shop_hy',
    'zxcd',
    'cx',
    'fl',
    'period',
    'szlc',
    'zlc',
    'mj',
    vary('face_width', { unit: 'm' }),
    vary('floor_height', { unit: 'm' }),
    vary('depth', { unit: 'm' }),
    'shop_fwpt',
    'traffic_crowd',
    'shop_ts',
    'sale_feature',
    'kfsj',
    'expected_rent',
    'hxmd',
    'yzxt',
    'sffx',
    'xqpt',
    'fwjs',
  ),
} satisfies FormFileRecord
