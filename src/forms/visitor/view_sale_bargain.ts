import { hidden, radio } from '../shared/fields'
import { leadPhone } from '../shared/phone'
import type { FormFileRecord } from '../types'
import inheritShareFrom from './inherit_share_from'

/**
 * The form to ask for the lowest price of a home for sale. Logged-in users need no SMS code, even for a phone number
 * other than their account's.
 */
export default {
  url: 'sale/bargain/create',
  inherit: [inheritShareFrom],
  data: [
    radio('bargain_type', '咨询类型', { required: true, set_data: 'bargain_type' }),
    ...leadPhone('sale_bargain', { only_self: false }),
    hidden('sale_id', '二手房id', { required: true }),
  ],
} satisfies FormFileRecord
