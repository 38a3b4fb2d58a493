import { viewingBooking } from './view_appointment'

/** Books a viewing of a home to let. */
export default viewingBooking({ codeSwitch: 'rent_reserve', phoneIcon: 'iconshoujihao' })
