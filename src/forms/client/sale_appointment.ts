/*
 * The kind "sale" selects both the submit address, admin/sale/appointment/create, and the search,
 * search/sale.
 */
import { notedAppointment } from './inherit_appointment'

export default notedAppointment('sale')
