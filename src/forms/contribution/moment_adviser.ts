import { radio, radiorelate } from '../shared/fields'
import type { FormFileRecord } from '../types'
import moment from './moment'

/** The form for a sales adviser's post. The post can link to a project and to one of its floor plans. */
export default {
  ...moment,
  data: [
    radio('tags', '标签', { sort: 90, set_data: 'dynamic_tags' }),
    radio('house_id', '关联楼盘', {
      sort: 100,
      set_data_models: 'adviser/house',
      set_data_models_params: { query: { p: 100 } },
      value_key: 'id',
    }),
    radiorelate('house_type_id', '关联户型', {
      sort: 120,
      value_key: 'id',
      relate_params: {
        key: 'house_id',
        isNull: 'house_id',
        url: 'search/houses/type',
        query: { house_id: '[house_id]', object: 'houses' },
      },
    }),
  ],
} satisfies FormFileRecord
