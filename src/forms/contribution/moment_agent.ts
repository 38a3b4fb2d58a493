import { saleOrRent } from '../shared/common'
import { radio, radiorelate } from '../shared/fields'
import type { FormFileRecord } from '../types'
import moment from './moment'

/** The form for a broker's post. The post can link to a community and to a listing in it. */
export default {
  ...moment,
  data: [
    radio('tags', '标签', { sort: 90, set_data: 'agent_tags' }),
    radio('community_id', '所属小区', {
      sort: 100,
      set_data_models: 'agent/community',
      set_data_models_params: { query: { p: 100 } },
      value_key: 'id',
    }),
    radio('object_type', '房源类型', { sort: 120, options: saleOrRent }),
    radiorelate('object_id', '关联房源', {
      sort: 130,
      value: 0,
      value_key: 'id',
      relate_params: {
        key: 'object_type',
        key1: 'community_id',
        isNull: 'object_type,community_id',
        url: 'admin/agent/list-sale-or-rent',
        query: { object_type: '[object_type]', community_id: '[community_id]' },
      },
    }),
  ],
} satisfies FormFileRecord
