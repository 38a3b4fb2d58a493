import { hidden } from '../shared/fields'
import type { FormFileRecord } from '../types'
import viewGameAppointment from './view_game_appointment'

/** The form to book a viewing of a project, on a landing page (a "topic"). */
export default {
  ...viewGameAppointment,
  data: [...viewGameAppointment.data, hidden('topic_id', '专题id', { required: true })],
} satisfies FormFileRecord
