import type { FormFileRecord } from '../types'
import { contactName, contactPhone } from './common'
import { choices, radio, radiocrm, textarea } from './fields'

/** Returns the form for a client, and for the project, listing or shop in which the client is interested. */
export const clientEntry = (url: string, objectLabel: string): FormFileRecord => ({
  url,
  // The form has no fields with these keys. For the selected type, it posts an empty text under its key.
  filter_field: {
    key: 'object_type',
    data: {
      key_houses: ['house_title'],
      key_sales: ['sale_title'],
      key_rents: ['rent_title'],
      key_users: ['user_title'],
    },
  },
  data: [
    contactName('client_name', '客户名称'),
    contactPhone('client_phone', { autocomplete: 'off' }),
    radio('object_type', '房源类型', {
      required: true,
      options: choices(['houses', '楼盘'], ['sales', '二手房'], ['rents', '出租'], ['users', '店铺']),
    }),
    radiocrm('object_id', objectLabel, { required: true, value: null }),
    textarea('notice', '备注'),
  ],
})
