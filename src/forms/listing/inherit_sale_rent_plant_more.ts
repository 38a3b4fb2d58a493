import { hasOrNot } from '../shared/common'
import { checkbox, radio, section, text } from '../shared/fields'
import { listingFields } from '../shared/listing'
import type { FormFileRecord } from '../types'

/** Additional fields for a factory. */
export default {
  data: listingFields(
    section('更多信息', 8000),
    'land_status',
    'service_voltage',
    text('building_bearing', '楼板承重', { sort: 8120, unit: '吨' }),
    radio('fire_filing', '消防备案', { sort: 8130, required: true, value: '1', options: hasOrNot }),
    checkbox('fwpt', '厂房配套', { sort: 8140, set_data: 'plant_fwpt' }),
    checkbox('special_label', '厂房特色', { sort: 8150, set_data: 'plant_ts' }),
  ),
} satisfies FormFileRecord
