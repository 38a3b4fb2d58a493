/*
 * The form to publish land to let.
 */
import { fixedKind, landRights, listingFields, whereabouts, vary } from '../shared/listing'
import type { FormFileRecord } from '../types'
import { rentBlocks } from './blocks'

/**
 * If a field here has the same key as one from `rentBlocks`, this one is kept, because `mergeForm`
 * puts a form's own fields first.
 */
export default {
  url: 'admin/rent/create',
  inherit: rentBlocks,
  data: listingFields(
    'flow_type',
    ...fixedKind('rent_tudi', '出租房类型'),
    ...landRights,
    'zlfs',
    ...whereabouts,
    'land_mj',
    'mj_unit',
    'land_ts',
    'rent_feature',
    'qzq',
    'condo_tour_price',
    'condo_tour_discount',
    vary('fyld', { label: '地块亮点' }),
    'zbpt',
  ),
} satisfies FormFileRecord
