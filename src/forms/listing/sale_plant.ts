import { fixedKind, listingFields, whereabouts, vary } from '../shared/listing'
import { saleBlocks } from '../shared/publishing'
import type { FormFileRecord } from '../types'
import inheritSaleRentPlantMore from './inherit_sale_rent_plant_more'

/** A factory for sale. */
export default {
  url: 'admin/sale/create',
  inherit: [...saleBlocks, inheritSaleRentPlantMore],
  data: listingFields(
    ...fixedKind('二手房类型', 'sale_plant'),
    'plant_type',
    'plant_new_old',
    'plant_structure',
    ...whereabouts,
    'kbfp',
    'plain_mj',
    'storeys',
    'first_layer_height',
    'sale_feature',
    'down_payment',
    'hxmd',
    'yzxt',
    'sffx',
    vary('fwjs', { sort: 7130 }),
    vary('period', { sort: 8010 }),
  ),
} satisfies FormFileRecord
