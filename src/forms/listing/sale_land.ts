/*
 * The form to publish land for sale.
 */
import { fixedKind, landRights, listingFields, sitePoints, whereabouts } from '../shared/listing'
import type { FormFileRecord } from '../types'
import { saleBlocks } from './blocks'

/**
 * `saleBlocks` adds price, pictures, contact and verification code. Their `sort` values place
 * these fields, not their order in `inherit`.
 */
export default {
  url: 'admin/sale/create',
  inherit: saleBlocks,
  data: listingFields(
    ...fixedKind('sale_tudi'),
    ...landRights,
    ...whereabouts,
    'land_mj',
    'mj_unit',
    'land_ts',
    'sale_feature',
    'down_payment',
    'condo_tour_price',
    'condo_tour_discount',
    ...sitePoints,
  ),
} satisfies FormFileRecord
