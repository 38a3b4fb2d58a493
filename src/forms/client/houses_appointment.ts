/*
 * The form for an appointment to view a project.
 */
import { notedAppointment } from '../shared/client'

export default notedAppointment('houses')
