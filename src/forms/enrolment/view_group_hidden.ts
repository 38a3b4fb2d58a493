import { hidden } from '../shared/fields'
import type { FormFileRecord } from '../types'
import viewGroup from './view_group'

/** The form to enrol in a viewing tour. The page passes the project, so the user does not select one. */
export default {
  ...viewGroup,
  data: viewGroup.data.map((field) =>
    field.key === 'house_id' ? hidden('house_id', '楼盘id', { required: true }) : field,
  ),
} satisfies FormFileRecord
