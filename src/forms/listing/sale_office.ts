/*
 * The form to publish an office for sale.
 */
import { number } from '../shared/fields'
import { fixedKind, listingFields, whereabouts, officeGrade, vary } from '../shared/listing'
import type { FormFileRecord } from '../types'
import { saleBlocks } from './blocks'

/**
 * `officeGrade` is the only filter here, so it stands without a list; the form to let an office
 * combines it with two more. `dfl` is the usable share of the floor area, in percent, and starts
 * at 0.
 */
export default {
  url: 'admin/sale/create',
  inherit: saleBlocks,
  filter_field: officeGrade,
  data: listingFields(
    ...fixedKind('sale_xzl'),
    'office_type',
    'office_level',
    'can_register',
    'office_community',
    'community_id',
    ...whereabouts,
    'building',
    'szlc',
    'zlc',
    'mj',
    number('dfl', '得房率', { value: 0, unit: '%' }),
    'zxcd',
    'can_split',
    'cx',
    'fl',
    'period',
    'office_fwpt',
    'office_ts',
    'sale_feature',
    'kfsj',
    'expected_rent',
    'hxmd',
    'yzxt',
    'sffx',
    vary('xqpt', { label: '园区配套' }),
    'fwjs',
  ),
} satisfies FormFileRecord
