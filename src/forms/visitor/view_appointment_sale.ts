import { viewingBooking } from '../shared/booking'

/** Books a viewing of a home for sale. */
export default viewingBooking({ codeSwitch: 'sale_reserve', phoneIcon: 'iconshoujihao' })
