import { viewingBooking } from './view_appointment'

/** Books a viewing of a home for sale. */
export default viewingBooking({ codeSwitch: 'sale_reserve', phoneIcon: 'iconshoujihao' })
