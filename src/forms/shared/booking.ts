/*
 * Builds the form to book a viewing from two shared fragments and the phone fields.
 */
import type { FormFileRecord } from '../types'
import inheritShareFrom from '../visitor/inherit_share_from'
import inheritViewAppointment from '../visitor/inherit_view_appointment'
import { type CodeSwitch, leadPhone } from './phone'

export function viewingBooking(codeSwitch: CodeSwitch, icon: string) {
  // `sort` 5 and 10 place the phone number before the SMS code.
  return {
    url: 'appointment/create',
    submit_text: '立即预约',
    inherit: [inheritViewAppointment, inheritShareFrom],
    data: leadPhone(codeSwitch, { sort: 5, icon }, { sort: 10, icon: 'iconyanzhengma' }),
  } satisfies FormFileRecord
}
