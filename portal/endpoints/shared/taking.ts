/** Accepts leads of all kinds, such as bookings and enrolments. */

import {
  isPhone,
  oneOf,
  refuseFor,
  reply,
  required,
  validate,
  type Context,
  type Db,
  type Endpoints,
  type Handler,
  type Rule,
  type Rules,
  type Table,
} from '../../core'
import { whyRepeated, type Lead, type Repetition } from '../../office/leads'
import { creditShare, VISIT } from '../../office/shares'
import { subjectOf, type Subject } from '../../office/subjects'
import { setting } from '../../settings'
import { optionsOf, type CategoryName } from '../../settings/categories'
import { textedCode } from './accounts'

export const isOptionOf = (category: CategoryName) =>
  oneOf(...optionsOf(category).flatMap((option) => [option, ...(option.nodes ?? [])].map(({ key }) => key)))

/**
 * Returns the rules for a lead's phone number. It needs an SMS code, unless it is the sender's own or the site has
 * switched this off.
 */
export function provenPhone(context: Context, codeSwitch?: string): Rules {
  const isOwn = Boolean(context.user?.phone) && context.user?.phone === context.body.phone
  const isOff = codeSwitch && !Number(setting(context, `control_form.control_form_${codeSwitch}`))
  return { phone: required('手机号', isPhone), ...(!isOwn && !isOff && { vercode: textedCode }) }
}

interface Taking<T> extends Repetition<T> {
  login?: boolean
  rules: (context: Context) => Rules
  /** Returns the fields that identify the subject of the lead. */
  about: (context: Context) => Partial<T>
  /** Runs after all checks, just before the lead is stored. Returns further fields, or refuses the request. */
  accept?: (context: Context) => Partial<T> | void
}

export const take =
  <T extends Lead>(leads: Table<T>, how: Taking<T>): Handler =>
  (context) => {
    if (how.login) context.me()
    validate(context.body, how.rules(context))

    const { vercode: _code, ...posted } = context.body
    const identity = { phone: posted.phone, ...how.about(context) }
    refuseFor(whyRepeated(context, leads, identity, how))

    const fields = { name: '', ...posted, ...identity, user_id: context.user?.id ?? 0, ...how.accept?.(context) }
    const user_agent = context.request.headers.get('user-agent')
    creditShare(context, posted.spm, VISIT.enrolment)
    return reply({ message: '提交成功', data: leads.insert(context, { ...fields, user_agent } as unknown as T) })
  }

/** Wraps a handler for one-tap requests: adds the name and the phone number of the logged-in user. */
export const quickly =
  (handler: Handler): Handler =>
  (context) =>
    handler({ ...context, body: { ...context.body, name: context.me().name, phone: context.me().phone } })

/** For `about`: returns these ids from the body. */
export const ids =
  <Field extends string>(...fields: Field[]) =>
  ({ body }: Context) =>
    Object.fromEntries(fields.map((field) => [field, Number(body[field])])) as Record<Field, number>

export const subjectRule = (db: Db, label: string, object_type: unknown): Rule =>
  required(label, (object_id) => (subjectOf(db, { object_type, object_id }) ? undefined : '不存在'))

/** Whether the user has published a listing or project, or is one of its advisers. */
export const isInCharge = ({ me }: Context, subject?: Subject) =>
  subject?.user_id === me().id || Boolean(subject?.adviser_ids?.includes(me().id))

/** Creates endpoints for both resale and rentals. */
export const inBothMarkets = (twin: (path: 'sale' | 'rent', market: 'sales' | 'rents') => Endpoints): Endpoints => ({
  ...twin('sale', 'sales'),
  ...twin('rent', 'rents'),
})
