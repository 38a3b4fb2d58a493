/*
 * Lets users keep clients, what those clients are looking for, and a log of revisits. Reads and
 * writes of clients are limited to the user's own rows through `mine`. Saving a client or a
 * revisit runs the rules, then fills in converted fields, then answers with the same view that the
 * lists use. A client's current status is not stored with the client but read from its revisits,
 * so adding a revisit can change what the client list shows.
 */
import {
  create,
  dateIn,
  get,
  isDate,
  isIn,
  isPhoneOrMasked,
  isPositive,
  keysIn,
  list,
  maxLength,
  mine,
  oneOf,
  optional,
  refuse,
  reply,
  required,
  update,
  validate,
  type Context,
  type Db,
  type Endpoints,
  type Rules,
} from '../core'
import { clients, revisits, type Client, type Revisit } from '../office/clients'
import { isOptionOf, subjectOf, subjectRule } from '../office/taking'
import { titleOf } from '../settings/categories'
import { demandFields } from '../settings/server-forms'
import { titles } from '../views/titles'

/**
 * Takes the first match in table order, so this is the latest revisit only as long as the table
 * yields newer rows first. The result is undefined for a client without revisits.
 */
const lastRevisit = ({ id }: Client, db: Db) => revisits.all(db).find(({ client_id }) => client_id === id)

/**
 * A client without revisits gets an empty last_revisit_time. The subject's title falls back to its
 * name and then to an empty text, also when the subject cannot be found. The added fields come
 * after the spread and so win over stored fields of the same name.
 */
function view(client: Client, db: Db) {
  const [last, subject] = [lastRevisit(client, db), subjectOf(db, client)]
  return {
    ...client,
    owner_id: client.user_id,
    num: 1,
    object_title: subject?.title ?? subject?.name ?? '',
    client_status_title: titleOf('intention', last?.client_status),
    revisit_status_title: titleOf('client_revisit_status', last?.status),
    last_visit_time: client.created_at,
    last_revisit_time: last?.created_at ?? '',
  }
}

/**
 * A function and not a constant, because the check of object_id depends on the object_type sent in
 * the same request.
 */
const rules = (context: Context): Rules => ({
  client_name: required('客户名称', maxLength(5)),
  client_phone: required('联系电话', isPhoneOrMasked),
  object_type: required('房源类型', oneOf('houses', 'sales', 'rents', 'users')),
  object_id: subjectRule(context, '意向房源', context.body.object_type),
})

/**
 * Serves as `fill` for both creating and editing, so the duplicate check runs on either path.
 */
function checked(context: Context): Partial<Client> {
  const { id, client_phone, object_id } = context.body
  // When a client is created there is no id, Number(undefined) is NaN, and `client.id !== NaN`
  // holds for each row, so no client is exempt. When client 7 is edited, row 7 is skipped and can
  // keep its own phone number. Only the user's own clients count, so two users may hold the same
  // number.
  const isTwin = (client: Client) =>
    mine(client, context) && client.client_phone === client_phone && client.id !== Number(id)
  if (clients.all(context).some(isTwin)) refuse('该客户已存在，请勿重复添加')
  return { object_id: Number(object_id) }
}

/**
 * A new client starts with an empty demand, which lets demandOf look up answers before any are
 * given. Editing leaves the demand alone.
 */
const add = create(clients, { rules, view, fill: (context) => ({ ...checked(context), demand: {} }) })
const edit = update(clients, { rules, view, fill: checked, where: mine })

const ownClient = (context: Context, id: unknown) => clients.get(context, id, (client) => mine(client, context))
const clientRule = (context: Context) =>
  required(
    '客户',
    isIn(context, clients, (client) => mine(client, context)),
  )

/**
 * Builds the rules in three widening steps: a deal adds the five deal fields, a deal paid by
 * 'anjiezhifu' adds four documents, and is_married equal to the text '1' adds one more. Spreading
 * `false` adds nothing, so a revisit with another status needs none of them, even if it sends a
 * pay_method.
 */
function revisitRules(context: Context): Rules {
  const { client_status, pay_method, is_married } = context.body
  const isDeal = client_status === 'chengjiao'
  const isMortgage = isDeal && pay_method === 'anjiezhifu'
  return {
    client_id: clientRule(context),
    method: required('跟进方式', isOptionOf('gjfs')),
    client_status: required('客户状态', isOptionOf('intention')),
    status: required('跟进状态', isOptionOf('client_revisit_status')),
    content: required('跟进内容'),
    date_next: optional('下次时间', isDate),
    ...(isDeal && {
      deal_time: required('成交时间', isDate),
      room_no: required('成交房号'),
      mj: required('成交面积', isPositive),
      zj: required('成交总价', isPositive),
      pay_method: required('付款方式', isOptionOf('client_pay_method')),
    }),
    ...(isMortgage && {
      id_card: required('身份证'),
      income_proof: required('收入证明'),
      job_proof: required('工作证明'),
      household: required('户口本'),
    }),
    ...(isMortgage && is_married === '1' && { marriage: required('结婚证') }),
  }
}

const revisitView = (row: Revisit) => ({
  ...row,
  ...titles(row, { method: 'gjfs', client_status: 'intention', status: 'client_revisit_status' }),
})

/** Every answer with its text; a checkbox has a list of them. */
function demandOf({ demand }: Client) {
  // Each field yields two entries, the answer under its key and the readable text under the key
  // plus `_title`. A field without options repeats the answer as its text.
  return Object.fromEntries(
    demandFields.flatMap(({ key, multiple, category_options: options }) => {
      const value = demand[key] ?? ''
      // Wrapping and flattening lets a single answer and a list go through the same test. The
      // answers ['c', 'a'] select options a and c in the order of the options, not of the answers.
      const chosen = options?.filter((option) => [value].flat().includes(option.key))
      return [
        [key, value],
        [`${key}_title`, !chosen ? value : multiple ? chosen : (chosen[0]?.title ?? '')],
      ]
    }),
  )
}

/** Clients, their demands and the talks with them. */
export const clientBook: Endpoints = {
  'GET admin/client/list': list(clients, {
    where: mine,
    view,
    search: ['client_name', 'client_phone'],
    fields: {
      // Derived from the revisits on each request. A client without one has an undefined
      // client_status and 0 for is_revisit.
      client_status: (client, db) => lastRevisit(client, db)?.client_status,
      is_revisit: (client, db) => Number(Boolean(lastRevisit(client, db))),
    },
  }),
  // Every client is a collection of one.
  'GET admin/client/open': list(clients, { where: mine, view, fields: { collection_id: ({ id }) => id } }),
  'GET admin/client/get': get(clients, { where: mine, view }),
  'POST admin/client/intention/create': add,
  'POST admin/client/intention/update': edit,
  'POST admin/client/create': add,
  'POST admin/client/update': edit,

  'GET admin/client/demand/get': (context) => demandOf(ownClient(context, context.query.client_id)),
  'POST admin/client/demand/update'(context) {
    const { body } = context
    // Turns only the required demand fields into rules, with the field's label naming it in the
    // message. Optional fields are stored without a check.
    const answers = demandFields.filter((field) => field.required).map(({ key, label }) => [key, required(label)])
    validate(body, { client_id: clientRule(context), ...Object.fromEntries(answers) })
    // Replaces the whole demand and does not merge: a field missing from the request loses its
    // earlier answer.
    ownClient(context, body.client_id).demand = Object.fromEntries(
      demandFields.map(({ key, multiple }) => [key, multiple ? keysIn(body[key]) : body[key]]),
    )
    return reply({ message: '更新成功' })
  },

  'GET admin/client/revisit/list': list(revisits, { where: mine, view: revisitView }),
  'POST admin/client/revisit/create': create(revisits, {
    rules: revisitRules,
    view: revisitView,
    // lastRevisit compares client_id with `===`, so a client_id sent as '7' must be stored as the
    // number 7 for the client to find its revisit.
    fill: ({ body }) => ({
      client_id: Number(body.client_id),
      date_next: dateIn(body.date_next),
      deal_time: dateIn(body.deal_time),
    }),
  }),
}
