import { fixedKind, listingFields, shortAlbum, vary } from '../shared/listing'
import type { FormFileRecord } from '../types'
import inheritSalePrice from './inherit_sale_price'
import inheritSaleRentUser from './inherit_sale_rent_user'
import inheritSaleVerify from './inherit_sale_verify'

/** The form to publish a parking space for sale. */
export default {
  url: 'admin/sale/create',
  inherit: [inheritSalePrice, inheritSaleRentUser, inheritSaleVerify],
  data: listingFields(
    ...fixedKind('sale_park'),
    'carport_type',
    'region',
    'address',
    'map',
    'plain_mj',
    vary('sale_feature', { label: '车位标签' }),
    'down_payment',
    ...shortAlbum('车位'),
  ),
} satisfies FormFileRecord
