import { fixedKind, listingFields, whereabouts, vary } from '../shared/listing'
import type { FormFileRecord } from '../types'
import { rentBlocks } from './blocks'
import inheritSaleRentPlantMore from './inherit_sale_rent_plant_more'

/** The form to publish a factory to let. */
export default {
  url: 'admin/rent/create',
  inherit: [...rentBlocks, inheritSaleRentPlantMore],
  data: listingFields(
    ...fixedKind('rent_plant', '出租类型'),
    'plant_type',
    'plant_new_old',
    'plant_structure',
    'zlfs',
    ...whereabouts,
    'kbfp',
    'plain_mj',
    vary('qzmj', { label: '起租面积(新)' }),
    'storeys',
    'first_layer_height',
    'rent_feature',
    'qzq',
    vary('fyld', { label: '厂房亮点' }),
    'zbpt',
    vary('jtcx', { label: '交通状况' }),
  ),
} satisfies FormFileRecord
