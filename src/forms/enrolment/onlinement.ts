import { idCard } from '../shared/enrolment'
import { hidden, text } from '../shared/fields'
import { leadPhone } from '../shared/phone'
import type { FormFileRecord } from '../types'

/** The form to register for an online selection: an event in which buyers choose and order a new home. */
export default {
  url: 'choose-room/appointment/create',
  data: [
    text('name', '姓名', { required: true }),
    idCard,
    ...leadPhone(),
    hidden('choose_id', '选房id', { required: true }),
    hidden('adviser_id', '选房管理id', { value: 0 }),
  ],
} satisfies FormFileRecord
