import { fixedKind, landTitle, listingFields, whereabouts, vary } from '../shared/listing'
import { saleBlocks } from '../shared/publishing'
import type { FormFileRecord } from '../types'

/** Land for sale. */
export default {
  url: 'admin/sale/create',
  inherit: saleBlocks,
  data: listingFields(
    ...fixedKind('二手房类型', 'sale_tudi'),
    ...landTitle,
    ...whereabouts,
    'land_mj',
    'mj_unit',
    'land_ts',
    'sale_feature',
    'down_payment',
    'condo_tour_price',
    'condo_tour_discount',
    'hxmd',
    'yzxt',
    'sffx',
    vary('fwjs', { sort: 7130 }),
  ),
} satisfies FormFileRecord
