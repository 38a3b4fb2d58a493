import { fixedKind, listingFields, sitePoints, whereabouts, vary } from '../shared/listing'
import type { FormFileRecord } from '../types'
import { saleBlocks } from './blocks'
import inheritSaleRentPlantMore from './inherit_sale_rent_plant_more'

/** The form to publish a factory for sale. */
export default {
  url: 'admin/sale/create',
  inherit: [...saleBlocks, inheritSaleRentPlantMore],
  data: listingFields(
    ...fixedKind('sale_plant'),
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
    ...sitePoints,
    vary('period', { sort: 8010 }),
  ),
} satisfies FormFileRecord
