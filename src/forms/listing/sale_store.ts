import { fixedKind, listingFields, sitePoints, whereabouts, vary } from '../shared/listing'
import type { FormFileRecord } from '../types'
import { saleBlocks } from './blocks'
import inheritSaleRentStoreMore from './inherit_sale_rent_store_more'

/** The form to publish a warehouse for sale. */
export default {
  url: 'admin/sale/create',
  inherit: [...saleBlocks, inheritSaleRentStoreMore],
  data: listingFields(
    ...fixedKind('sale_store'),
    'warehouse_type',
    'warehouse_structure',
    ...whereabouts,
    'plain_mj',
    'storeys',
    'first_layer_height',
    vary('fwpt', { label: '配套设施' }),
    'sale_feature',
    'down_payment',
    ...sitePoints,
    vary('period', { sort: 8010 }),
  ),
} satisfies FormFileRecord
