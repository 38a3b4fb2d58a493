import type { FormQuery } from '@/api/records/form'
import { type FieldProps, cascader, choices, radio, text } from './fields'

/** Returns the field for a district and a neighbourhood in it. */
export const regionPicker = (props?: FieldProps) =>
  cascader('region', '区域/商圈', { set_data_cate: 'area', value_key: 'key', ...props })

const ROOMS = { shi: '室', ting: '厅', wei: '卫', chu: '厨', yangtai: '阳台' }

/** Returns the field for the number of rooms of one type, such as bathrooms (`wei`). The options are site settings. */
export const roomCount = (key: keyof typeof ROOMS, props?: FieldProps) =>
  radio(key, ROOMS[key], { set_data: key, ...props })

/** Returns the properties of a search field. When the user selects a record, its id is copied to the field `idKey`. */
export const picksId = (url: string, idKey: string, query?: FormQuery) => ({
  sql: { url, alias: { [idKey]: 'id' }, ...(query && { query }) },
  update_field: idKey,
})

export const COMMUNITY_TIPS = '1.输入小区名称或地址进行搜索,只有选择搜索到的小区才能关联。'

export const contactName = (key: string, label: string, props?: FieldProps) =>
  text(key, label, { required: true, max: 5, tips: '限制不超过五个字', ...props })

/** Returns the field for the user's own phone number, unless `props` says `autocomplete: 'off'`. */
export const contactPhone = (key: string, props?: FieldProps) =>
  text(key, '联系电话', { required: true, rules: ['isTel'], autocomplete: 'tel', ...props })

/**
 * Properties of the fields for the total price (`zj`), the area (`mj`) and the unit price (`dj`). When the user changes
 * one of them, the form reads the sibling in `field` and calculates the one in `update_field`. If the user has typed the
 * unit price last, a change of the area calculates the total price instead.
 */
export const priceTriangle = {
  zj: { value: 0, field: 'mj', update_field: 'dj' },
  mj: { value: 0, field: 'zj', update_field: 'dj' },
  dj: { value: 0, field: 'mj', update_field: 'zj' },
}

export const noOrYes = choices(['0', '否'], ['1', '是'])

export const hasOrNot = choices(['1', '有'], ['0', '无'])

export const saleOrRent = choices(['sales', '二手房'], ['rents', '出租房'])
