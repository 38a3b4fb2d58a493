import { hidden } from '../shared/fields'
import type { FormFileRecord } from '../types'
import viewGameAppointment from './view_game_appointment'

/** Books a viewing of a project from a topic page. */
export default {
  ...viewGameAppointment,
  data: [...viewGameAppointment.data, hidden('topic_id', '专题id', { required: true })],
} satisfies FormFileRecord
