import { hidden } from '../shared/fields'
import type { FormFileRecord } from '../types'
import viewGroup from './view_group'

/** Enrols in a viewing tour when the project is known already. */
export default {
  ...viewGroup,
  data: viewGroup.data.map((field) =>
    field.key === 'house_id' ? hidden('house_id', '楼盘id', { required: true }) : field,
  ),
} satisfies FormFileRecord
