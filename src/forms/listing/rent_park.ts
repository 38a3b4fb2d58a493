import { fixedKind, listingFields, shortAlbum, vary } from '../shared/listing'
import type { FormFileRecord } from '../types'
import inheritRentPrice from './inherit_rent_price'
import inheritSaleRentUser from './inherit_sale_rent_user'

/**
 * Returns the form to let a parking space, or to transfer its lease. The two use different labels: `noun` is the word
 * for the property in the labels of its pictures and texts, and `tagsLabel` is the label of its tags.
 */
export const parkingToLet = ({ noun, tagsLabel }: { noun: string; tagsLabel: string }): FormFileRecord => ({
  url: 'admin/rent/create',
  inherit: [inheritRentPrice, inheritSaleRentUser],
  data: listingFields(
    'flow_type',
    ...fixedKind('rent_park', '出租房类型'),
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

/** The form to publish a parking space to let. */
export default parkingToLet({ noun: '车位', tagsLabel: '车位标签' })
