import { viewingBooking } from '../shared/booking'

/** Books a viewing of a new-home project. */
export default viewingBooking('house_reserve', 'iconshouji')
