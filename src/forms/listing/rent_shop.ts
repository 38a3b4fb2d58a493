/*
 * The form to publish a shop to let, with the fields for rent, pictures and contact taken from
 * `rentBlocks`.
 */
import { fixedKind, listingFields, whereabouts, vary } from '../shared/listing'
import type { FormFileRecord } from '../types'
import { rentBlocks } from './blocks'

/**
 * `vary` marks where a shared field differs here: `shop_ts` gets its own `set_data`, and `fyld`
 * and `xqjs` get other labels.
 */
export default {
  url: 'admin/rent/create',
  inherit: rentBlocks,
  data: listingFields(
    'flow_type',
    ...fixedKind('rent_shangpu'),
    'shop_type',
    'shop_community',
    'community_id',
    ...whereabouts,
    'manage_state',
    'shop_hy',
    'zxcd',
    'cx',
    'szlc',
    'zlc',
    'mj',
    'face_width',
    'floor_height',
    'depth',
    'shop_fwpt',
    'traffic_crowd',
    vary('shop_ts', { set_data: 'rent_shop_ts' }),
    'rent_feature',
    'qzq',
    'mzq',
    vary('fyld', { label: '商铺亮点' }),
    vary('xqjs', { label: '园区介绍' }),
    'zbpt',
    'jtcx',
  ),
} satisfies FormFileRecord
