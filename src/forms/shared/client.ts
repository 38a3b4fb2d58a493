import type { FormFileRecord } from '../types'
import { contactName, contactPhone } from './common'
import { choices, radio, radiocrm, textarea } from './fields'

/** A client of the book, and the project, listing or shop that the client is interested in. */
export const clientEntry = (url: string, objectLabel: string): FormFileRecord => ({
  url,
  // These are no fields: the switch only posts the chosen kind's title, empty.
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
    contactPhone('client_phone'),
    radio('object_type', '房源类型', {
      required: true,
      options: choices(['houses', '楼盘'], ['sales', '二手房'], ['rents', '出租'], ['users', '店铺']),
    }),
    radiocrm('object_id', objectLabel, { required: true, value: null }),
    textarea('notice', '备注'),
  ],
})
