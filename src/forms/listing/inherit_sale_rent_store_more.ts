import { M2 } from '@/utils/presenters'
import { checkbox, choices, radio, section, text } from '../shared/fields'
import { listingFields } from '../shared/listing'
import type { FormFileRecord } from '../types'

/** Additional fields for a warehouse. */
export default {
  data: listingFields(
    section('更多信息', 8000),
    'land_status',
    'service_voltage',
    text('car_limit', '进车情况', { sort: 8120, unit: 'm' }),
    checkbox('floor_material', '地坪材质', { sort: 8130, set_data: 'floor_material' }),
    text('floor_bearing', '地坪承重', { sort: 8140, unit: `t/${M2}` }),
    checkbox('unload', '卸货', { sort: 8150, set_data: 'unload' }),
    checkbox('unload_device', '装卸设备', { sort: 8160, set_data: 'unload_device' }),
    radio('fire_rating', '消防等级', { sort: 8170, set_data: 'fire_rating' }),
    radio('repacked', '保税仓', { sort: 8180, required: true, value: '0', options: choices(['1', '是'], ['0', '否']) }),
    checkbox('special_label', '仓库特色', { sort: 8190, set_data: 'warehouse_feature' }),
  ),
} satisfies FormFileRecord
