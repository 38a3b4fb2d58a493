import { enrolee, fromTopic } from '../shared/enrolment'
import { hidden, radio } from '../shared/fields'
import type { FormFileRecord } from '../types'
import inheritShareFrom from '../visitor/inherit_share_from'

/** The form to enrol in a viewing tour. The user selects one of the projects that the tour visits. */
export default {
  url: 'condo-tour/enroll/create',
  submit_text: '立即报名',
  inherit: [inheritShareFrom],
  data: [
    ...enrolee('house_condo'),
    radio('house_id', '楼盘', {
      required: true,
      set_data_models: 'search/condo-tour/houses',
      set_data_models_params: { query: { id: '[id]' } },
      value_key: 'id',
    }),
    hidden('condo_tour_id', '看房团id', { required: true }),
    fromTopic,
  ],
} satisfies FormFileRecord
