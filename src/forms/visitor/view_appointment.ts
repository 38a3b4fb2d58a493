import { viewingBooking } from '../shared/booking'

/** Books a viewing of a new-home project. */
export default viewingBooking({ codeSwitch: 'house_reserve', phoneIcon: 'iconshouji' })
