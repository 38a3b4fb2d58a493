/*
 * Keeps each user's book of clients with their demands, tracks and revisits. A client record
 * stands for one interest, and records that share a `collection_id` form a collection, so the main
 * list and the figures go through `collectionsIn`, while the `open` list shows the single records.
 * Adding and editing both call `namesakes` to refuse duplicates and `collectionFor` to find the
 * collection. Filters on `mine` keep reads and changes to the user's own records.
 */
import {
  clientCard as view,
  collectionCard,
  lastRevisit,
  lastVisit,
  revisitCard,
  shownPhone,
  trackCard,
} from '../../answers/clients'
import {
  create,
  dateIn,
  dayOf,
  daysAgo,
  get,
  isDate,
  isIn,
  isPhone,
  isPositive,
  keysIn,
  list,
  maxLength,
  mine,
  oneOf,
  optional,
  pageOf,
  refuse,
  remove,
  reply,
  required,
  select,
  update,
  validate,
  type Context,
  type Endpoints,
  type Rules,
  type Selection,
} from '../../core'
import { clients, collectionFor, revisits, tracks, type Client } from '../../office/clients'
import { setting } from '../../settings'
import { demandFields } from '../../settings/server-forms'
import { isOptionOf, subjectRule } from '../shared/taking'

const bookFilters: Selection<Client> = {
  by: ['created_at'],
  search: ['client_name', 'client_phone'],
  order: 'last_visit_time.desc',
  fields: {
    client_phone: shownPhone,
    last_visit_time: lastVisit,
    // Status and revisit flag aren't stored on the client but come from the last revisit. Without
    // one, the status is a list holding undefined and the flag below is 0, the value that
    // `no_revisit` asks for.
    client_status: (client, db) => [lastRevisit(client, db)?.client_status],
    is_revisit: (client, db) => Number(Boolean(lastRevisit(client, db))),
  },
}

/** Returns the user's collections with a client that matches the query. Each is represented by its first match. */
function collectionsIn(context: Context) {
  const own = clients.all(context).filter((client) => mine(client, context))
  const found = select(context, own, bookFilters)
  // Keeps a client if no earlier one has the same collection: collections A, B, A leave the first
  // two. The query is applied before this step, so a collection is found even if only its second
  // record matches.
  return found.filter(
    ({ collection_id }, at) => found.findIndex((client) => client.collection_id === collection_id) === at,
  )
}

function bookFigures(context: Context) {
  // Replaces the request's query, so filters of the current request don't change the figures. What
  // is counted are collections, not single records.
  const count = (query: Context['query']) => collectionsIn({ ...context, query }).length
  // `since(0)` asks for today and `since(6)` reaches six days further back, so the week is seven
  // days including today.
  const since = (days: number) => count({ created_at: `gt:${dayOf(daysAgo(days))}` })
  return {
    no_revisit: count({ is_revisit: '0' }),
    today: since(0),
    week: since(6),
    all: count({}),
    deal: count({ client_status: 'chengjiao' }),
  }
}

const rules = (context: Context): Rules => ({
  client_name: required('客户名称', maxLength(5)),
  client_phone: required('联系电话', isPhone),
  object_type: required('房源类型', oneOf('houses', 'sales', 'rents', 'users')),
  // Optional, because users without listings or projects add clients, too.
  ...(!!context.body.object_id && { object_id: subjectRule(context, '意向房源', context.body.object_type) }),
})

/**
 * Returns the user's other clients with the same phone number. Refuses the request if one has the same interest, too.
 */
function namesakes(context: Context, { id, client_phone, object_type, object_id }: Context['body']) {
  // On editing, the record's own id keeps it from being its own duplicate. A new client has no id,
  // which gives NaN and excludes nobody.
  const others = clients
    .all(context)
    .filter((client) => mine(client, context) && client.client_phone === client_phone && client.id !== Number(id))
  // The same phone number with another interest is allowed; it adds a further record for a known
  // client.
  if (others.some((client) => client.object_type === object_type && client.object_id === Number(object_id)))
    refuse('该客户已存在，请勿重复添加')
  return others
}

const add = create(clients, {
  rules,
  view,
  fill(context) {
    // The first record with the same phone number, if there is one, lends the new one its avatar
    // and member id.
    const [known] = namesakes(context, context.body)
    return {
      collection_id: collectionFor(context, {
        user_id: context.me().id,
        client_phone: String(context.body.client_phone),
      }),
      client_avatar: known?.client_avatar,
      member_id: known?.member_id,
      object_id: Number(context.body.object_id),
      source: '手动录入',
      demand: {},
    }
  },
})

const change = update(clients, { rules, view, where: mine })

function edit(context: Context) {
  const stored = ownClient(context, context.body.id)
  // Stored values fill in what the body leaves out, so a request with a few fields still passes
  // the rules. `object_id` becomes a number, or the strict comparison below would take "5" for a
  // change from 5.
  const wanted = { ...stored, ...context.body, object_id: Number(context.body.object_id ?? stored.object_id) }
  // Only a setting of 1 allows the change; a missing setting gives NaN and locks the field.
  const isLocked = (what: string) => Number(setting(context, `client.allow_update_client_${what}`)) !== 1
  // Sending the unchanged number back is fine even when locked; only a different one is refused.
  if (isLocked('phone') && wanted.client_phone !== stored.client_phone) refuse('客户电话不可更改')
  if (isLocked('house') && (wanted.object_type !== stored.object_type || wanted.object_id !== stored.object_id))
    refuse('客户意向房源不可更改')
  namesakes(context, wanted)
  // The collection is worked out from the wanted values, so a client whose phone number changes
  // can move to another collection.
  return change({ ...context, body: { ...wanted, collection_id: collectionFor(context, wanted) } })
}

/**
 * Adds the ownership test to the lookup, so another user's client is treated like an unknown id.
 */
const ownClient = (context: Context, id: unknown) => clients.get(context, id, (client) => mine(client, context))
const clientRule = (context: Context) =>
  required(
    '客户',
    isIn(context, clients, (client) => mine(client, context)),
  )

/**
 * The later groups build on the earlier ones: "chengjiao" asks for the details of the deal,
 * "anjiezhifu" on top of it for four papers, and `is_married` of "1" for a fifth.
 */
function revisitRules(context: Context): Rules {
  const { client_status, pay_method, is_married } = context.body
  const isDeal = client_status === 'chengjiao'
  // Tied to the deal, so a payment method left in the form doesn't demand papers once the status
  // is something else.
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

/** Returns a client's demand: each value, and its title. A checkbox has a list of options. */
function demandOf({ demand }: Client) {
  return Object.fromEntries(
    demandFields.flatMap(({ key, multiple, unit = '', category_options: options }) => {
      const value = demand[key] ?? ''
      // `[value].flat()` makes a list of a single value and leaves a list as it is, so both kinds
      // of field are searched alike. Fields without options give undefined.
      const chosen = options?.filter((option) => [value].flat().includes(option.key))
      // Without options, the title is the value with its unit, "90" becoming "90㎡", and an empty
      // value stays empty. With options, a multiple field gets the list of chosen options and a
      // single one its title, or "" if nothing fits.
      return [
        [key, value],
        [
          `${key}_title`,
          !chosen ? value && `${value}${unit.replace('m&sup2;', '㎡')}` : multiple ? chosen : (chosen[0]?.title ?? ''),
        ],
      ]
    }),
  )
}

/** Clients, their demands and the talks with them. */
export const clientBook: Endpoints = {
  'GET admin/client/list'(context) {
    // Cards are built after paging, so only for the collections on the requested page.
    const { data, meta } = pageOf(context, collectionsIn(context))
    return reply({ data: data.map((client) => collectionCard(client, context)), meta })
  },
  'GET admin/client/stat': bookFigures,
  'GET admin/client/open': list(clients, { where: mine, by: ['collection_id', 'id'], view }),
  'GET admin/client/get': get(clients, { where: mine, view }),
  'POST admin/client/intention/create': add,
  'POST admin/client/intention/update': edit,
  'POST admin/client/create': add,
  'POST admin/client/update': edit,
  'POST admin/client/delete': remove(clients, { where: mine }),
  'GET admin/client/intention/actions': list(tracks, {
    // Tracks outlive their client, so those whose client has been deleted are left out.
    where: (track, context) => mine(track, context) && !!clients.find(context, track.client_id),
    by: ['action_type'],
    view: trackCard,
    order: 'action_at.desc',
    fields: { intention_id: ({ client_id }) => client_id },
  }),

  'GET admin/client/demand/get': (context) => demandOf(ownClient(context, context.query.client_id)),
  'POST admin/client/demand/update'(context) {
    const { body } = context
    // Only fields marked as required get a rule; the others are stored unchecked.
    const answers = demandFields.filter((field) => field.required).map(({ key, label }) => [key, required(label)])
    validate(body, { client_id: clientRule(context), ...Object.fromEntries(answers) })
    // Replaces the whole demand: a field missing from the body loses its earlier value. It runs
    // after `validate`, so a refused request leaves the old demand in place.
    ownClient(context, body.client_id).demand = Object.fromEntries(
      demandFields.map(({ key, multiple }) => [key, multiple ? keysIn(body[key]) : body[key]]),
    )
    return reply({ message: '更新成功' })
  },

  // The query's `id` is the id of the client.
  'GET admin/client/revisit/list': list(revisits, {
    where: mine,
    by: ['date_next'],
    view: revisitCard,
    fields: { id: ({ client_id }) => client_id },
  }),
  'POST admin/client/revisit/create': create(revisits, {
    rules: revisitRules,
    view: revisitCard,
    // Stores the client's id as a number and passes both dates through `dateIn`. The revisit
    // list's `id` filter reads this `client_id`.
    fill: ({ body }) => ({
      client_id: Number(body.client_id),
      date_next: dateIn(body.date_next),
      deal_time: dateIn(body.deal_time),
    }),
  }),
}
