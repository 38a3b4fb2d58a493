import { fixedKind, listingFields, shortAlbum, vary } from '../shared/listing'
import type { FormFileRecord } from '../types'
import inheritRentPrice from './inherit_rent_price'
import inheritSaleRentUser from './inherit_sale_rent_user'

/** `noun` and `tagsLabel` are what a transfer words differently. */
export const parkingToLet = (noun: string, tagsLabel: string): FormFileRecord => ({
  url: 'admin/rent/create',
  inherit: [inheritRentPrice, inheritSaleRentUser],
  data: listingFields(
    'flow_type',
    ...fixedKind('出租房类型', 'rent_park'),
    'carport_type',
    'region',
    'address',
    'map',
    'plain_mj',
    vary('rent_feature', { label: tagsLabel }),
    'qzq',
    ...shortAlbum(noun),
  ),
})

/** A parking space to let. */
export default parkingToLet('车位', '车位标签')
