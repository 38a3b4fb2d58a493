import { fixedKind, listingFields, whereabouts, vary } from '../shared/listing'
import type { FormFileRecord } from '../types'
import { rentBlocks } from './blocks'
import inheritSaleRentStoreMore from './inherit_sale_rent_store_more'

/** The form to publish a warehouse to let. */
export default {
  url: 'admin/rent/create',
  inherit: [...rentBlocks, inheritSaleRentStoreMore],
  data: listingFields(
    ...fixedKind('rent_store', '出租类型'),
    'warehouse_type',
    'warehouse_structure',
    'zlfs',
    ...whereabouts,
    'plain_mj',
    'qzmj',
    'storeys',
    'first_layer_height',
    vary('fwpt', { label: '配套设施' }),
    'rent_feature',
    'qzq',
    vary('fyld', { label: '仓库亮点' }),
    'zbpt',
    vary('jtcx', { label: '交通状况' }),
  ),
} satisfies FormFileRecord
