import { viewingBooking } from './view_appointment'

/** The form to book a viewing of a home for sale. */
export default viewingBooking({ codeSwitch: 'sale_reserve', phoneIcon: 'iconshoujihao' })
