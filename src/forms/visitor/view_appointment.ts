import { type CodeSwitch, leadPhone } from '../shared/phone'
import type { FormFileRecord } from '../types'
import inheritShareFrom from './inherit_share_from'
import inheritViewAppointment from './inherit_view_appointment'

/** Returns a form to book a viewing. `sort` places the phone number and the SMS code between the name and the date. */
export function viewingBooking({ codeSwitch, phoneIcon }: { codeSwitch: CodeSwitch; phoneIcon: string }) {
  return {
    url: 'appointment/create',
    submit_text: '立即预约',
    inherit: [inheritViewAppointment, inheritShareFrom],
    data: leadPhone(codeSwitch, { sort: 5, icon: phoneIcon }, { sort: 10, icon: 'iconyanzhengma' }),
  } satisfies FormFileRecord
}

/** The form to book a viewing of a project. */
export default viewingBooking({ codeSwitch: 'house_reserve', phoneIcon: 'iconshouji' })
