/*
 * Books viewings of projects and of homes for sale or rent, and lets staff list, add and follow
 * them up. Visitors book through `book`, staff through the endpoints of `forStaff`; both use
 * `take` with the same rules for the time and the home, and with `isOver` to tell which
 * appointments are past. `forStaff` runs once for each kind of home, and its `where` limits the
 * list as well as the follow-ups.
 */
import { houses } from '../../city/houses'
import { markets, whyNotOffered } from '../../city/listings'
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
  timeOf,
  type Context,
  type Db,
  type Endpoints,
  type Rule,
} from '../../core'
import { noteDeed } from '../../office/clients'
import { followUps } from '../../office/follow-ups'
import { appointments, type Appointment } from '../../office/leads'
import { subjectOf } from '../../office/subjects'
import { titleOf } from '../../settings/categories'
import { followUpEndpoints } from '../shared/follow-ups'
import { isInCharge, provenPhone, quickly, take } from '../shared/taking'

/**
 * Names the code switch for each kind of home. Being a map, it takes the unchecked value from the
 * body and gives undefined for an unknown one; a plain object would also answer to inherited keys
 * such as "constructor".
 */
const CODE_SWITCHES = new Map<unknown, string>([
  ['houses', 'house_reserve'],
  ['sales', 'sale_reserve'],
  ['rents', 'rent_reserve'],
])

/**
 * Compares the exact time, unlike `overdue` in the view: an appointment at 10:00 is over at 11:00,
 * but overdue only from the next day.
 */
const isOver = ({ date_appointment }: Appointment) => timeOf(date_appointment) < Date.now()

const timeRule = required('预约时间', isDate)

/** Returns the rule for the home to view: a listing must be on offer, a project only has to exist. */
const viewable =
  (db: Db, type: unknown): Rule =>
  (id) => {
    // The test of the type comes first, so an arbitrary value from the body never serves as a key
    // of `markets`.
    const listing = type === 'sales' || type === 'rents' ? markets[type].find(db, id) : undefined
    const isThere = listing || (type === 'houses' && houses.find(db, id))
    // A home that doesn't exist is reported first. Only if that rule has no complaint does `??` go
    // on to ask why a listing isn't on offer; for a project the answer is then undefined and the
    // rule passes.
    return required('预约房源', () => (isThere ? undefined : '不存在'))(id) ?? (listing && whyNotOffered(listing))
  }

function view(row: Appointment, context: Context) {
  // If the home is gone, the empty object keeps the appointment in the list, with an `object`
  // whose fields are undefined.
  const { id, title, thumb } = subjectOf(context, row) ?? {}
  // Only compare the days, because an appointment of today is not overdue yet.
  return { ...row, object: { id, title, thumb }, overdue: dayOf(row.date_appointment) < dayOf(dateTime()) }
}

/** Creates the staff's endpoints for one kind of viewing: to list, add and follow up viewings. */
function forStaff(path: string, object_type: string): Endpoints {
  // A viewing belongs to the staff member who is named on it, who shared the link, or who is in
  // charge of the home. `share_from` is converted because `includes` doesn't treat "7" and 7 as
  // equal.
  const where = (row: Appointment, context: Context) =>
    row.object_type === object_type &&
    ([row.staff_id, Number(row.share_from)].includes(context.me().id) || isInCharge(context, subjectOf(context, row)))
  // Undefined as long as a viewing has no follow-up, so `titleOf` has to cope with that.
  const intentionOf = ({ id }: Appointment, context: Context) =>
    followUps.all(context).find((followUp) => followUp.appointment_id === id)?.intention

  return {
    [`GET admin/${path}/appointment/list`]: list(appointments, {
      where,
      by: ['object_id'],
      search: ['name', 'phone'],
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
        object_id: viewable(context, object_type),
      }),
      // The id may arrive as text and is turned into a number here, as in `book`, so that both
      // ways of booking describe a home alike.
      about: ({ body }) => ({ object_type, object_id: Number(body.object_id) }),
      hasEnded: isOver,
      // A viewing added by staff belongs to no user, hence the 0. The `staff_id` is what lets its
      // creator find it again through `where`.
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
    object_id: viewable(context, context.body.object_type),
  }),
  about: ({ body }) => ({ object_type: String(body.object_type), object_id: Number(body.object_id) }),
  hasEnded: isOver,
  accept(context) {
    const { object_type, object_id, date_appointment, share_from } = context.body
    const about = { object_type: String(object_type), object_id: Number(object_id) }
    // Passes `context.user`, which can be undefined, instead of calling `me()`. The deed is noted
    // only once `take` has come to `accept`.
    noteDeed(context, context.user, about, 'enroll', '预约看房', share_from)
    return { date_appointment: dateIn(date_appointment) }
  },
})

/** Viewing appointments. */
export const viewings: Endpoints = {
  'POST appointment/create': book,
  'POST appointment/create/quickly': quickly(book),
  'GET admin/appointment/list': list(appointments, { where: mine, by: ['object_type'], view }),

  ...forStaff('houses', 'houses'),
  ...forStaff('sale', 'sales'),
  ...forStaff('rent', 'rents'),
}
