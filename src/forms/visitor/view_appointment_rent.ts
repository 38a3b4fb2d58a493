import { viewingBooking } from '../shared/booking'

/** Books a viewing of a home to let. */
export default viewingBooking({ codeSwitch: 'rent_reserve', phoneIcon: 'iconshoujihao' })
