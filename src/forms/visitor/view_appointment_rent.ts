import { viewingBooking } from './view_appointment'

/** The form to book a viewing of a home to let. */
export default viewingBooking({ codeSwitch: 'rent_reserve', phoneIcon: 'iconshoujihao' })
