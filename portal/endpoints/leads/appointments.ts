import {
  dateIn,
  dateTime,
  dayOf,
  isDate,
  isPhone,
  list,
  mine,
  oneOf,
  required,
  type Context,
  type Endpoints,
} from '../../core'
import { followUps } from '../../office/follow-ups'
import { appointments, type Appointment } from '../../office/leads'
import { subjectOf } from '../../office/subjects'
import { titleOf } from '../../settings/categories'
import { followUpEndpoints } from '../shared/follow-ups'
import { isInCharge, provenPhone, quickly, subjectRule, take } from '../shared/taking'

const CODE_SWITCHES = new Map<unknown, string>([
  ['houses', 'house_reserve'],
  ['sales', 'sale_reserve'],
  ['rents', 'rent_reserve'],
])

const timeRule = required('预约时间', isDate)

function view(row: Appointment, context: Context) {
  const { id, title, thumb } = subjectOf(context, row) ?? {}
  // Whoever has an appointment for now is not late for it yet.
  return { ...row, object: { id, title, thumb }, overdue: dayOf(row.date_appointment) < dayOf(dateTime()) }
}

/** The viewings of one kind as staff see them: listed, noted down and followed up. */
function forStaff(path: string, object_type: string): Endpoints {
  const where = (row: Appointment, context: Context) =>
    row.object_type === object_type &&
    (row.staff_id === context.me().id || isInCharge(context, subjectOf(context, row)))
  const intentionOf = ({ id }: Appointment, context: Context) =>
    followUps.all(context).find((followUp) => followUp.appointment_id === id)?.intention

  return {
    [`GET admin/${path}/appointment/list`]: list(appointments, {
      where,
      search: ['name', 'phone'],
      // The page sends its own word for the kind, which the path has settled already.
      fields: { object_type: () => [path, object_type] },
      view: (row, context) => ({
        ...view(row, context),
        intention_title: titleOf('intention', intentionOf(row, context)),
      }),
    }),
    [`POST admin/${path}/appointment/create`]: take(appointments, {
      rules: (context) => ({
        name: required('姓名'),
        phone: required('手机号', isPhone),
        date_appointment: timeRule,
        object_id: subjectRule(context, '预约房源', object_type),
      }),
      about: ({ body }) => ({ object_type, object_id: Number(body.object_id) }),
      accept: ({ body, me }) => ({ date_appointment: dateIn(body.date_appointment), user_id: 0, staff_id: me().id }),
    }),
    ...followUpEndpoints(`admin/${path}/appointment`, 'appointment_id', appointments, where),
  }
}

const book = take(appointments, {
  rules: (context) => ({
    ...provenPhone(context, CODE_SWITCHES.get(context.body.object_type)),
    date_appointment: timeRule,
    object_type: required('预约类型', oneOf('houses', 'sales', 'rents')),
    object_id: subjectRule(context, '预约房源', context.body.object_type),
  }),
  about: ({ body }) => ({ object_type: String(body.object_type), object_id: Number(body.object_id) }),
  accept: ({ body }) => ({ date_appointment: dateIn(body.date_appointment) }),
})

/** Viewing appointments. */
export const viewings: Endpoints = {
  'POST appointment/create': book,
  'POST appointment/create/quickly': quickly(book),
  'GET admin/appointment/list': list(appointments, { where: mine, view }),

  ...forStaff('houses', 'houses'),
  ...forStaff('sale', 'sales'),
  ...forStaff('rent', 'rents'),
}
