/**
 * If the response to a POST is lost, the app searches for the record that the POST has created or changed. A `Lookup`
 * says where to search and how to recognise the record.
 */
import { parseBody } from '@/platform/http'
import { get, pause } from './base'
import { session } from './request'
import type { Params, Row } from './types'

/** The pause before each search, in milliseconds. The server may still be working on the POST. */
const PAUSES = [500, 1500, 2000, 2000, 2000, 2000]

/** Field values, or a function that takes them from the POST's body. */
type Values = Params | ((sent: Params) => Params)

interface Lookup {
  /** The API path of the record, or of a list that contains it. */
  path: string
  query?: Values
  /** The values by which the record is recognised. */
  wanted: Values
  /** The caller has just checked that there is no such record yet, so the app need not search before the POST. */
  isNewForSure?: boolean
}

const valuesOf = (values: Values, sent: Params) => (typeof values === 'function' ? values(sent) : values)

/** Returns a function that copies fields from a POST's body. For example, `posted('title')` copies the title. */
const posted =
  (...fields: string[]) =>
  (sent: Params): Params => {
    // Skip fields that were not sent. With them, the app would search for records in which these fields are empty.
    const sentFields = fields.filter((field) => sent[field] !== undefined)
    return Object.fromEntries(sentFields.map((field) => [field, sent[field]]))
  }

/** Returns a lookup that searches the newest 100 rows of a list. */
const inList = (path: string, wanted: Values, query: Values = {}): Lookup => ({
  path,
  query: (sent) => ({ order: 'created_at.desc', p: 100, ...valuesOf(query, sent) }),
  wanted,
})

/** Returns a lookup that recognises a changed record by its `id` and its new values. */
const changedIn = (path: string, newValues: Values) =>
  inList(path, (sent) => ({ id: sent.id, ...valuesOf(newValues, sent) }))

const inProfile = (wanted: Values): Lookup => ({ path: 'user/profile', wanted })

const me = () => session.user() ?? {}

const APPROVED = { status: 1 }
const REFUSED = { status: 2 }

/** The state of a published listing. A listing stays a draft while the user still has to pay for it. */
const PUBLISHED = { is_draft: 0 }
/** The status of a client whom a broker has registered with a new-home project. */
const CLIENT = { registered: 1, viewingRecorded: 11, viewed: 2, sold: 3, refused: 4 }

/** Returns a lookup for a POST that approves or refuses a client. The POST changes the client's status. */
const reviewedClient = (statusAfterApproval: number) =>
  changedIn('admin/distribution/client/list', ({ status }) => {
    // A refusal sends the client's new status in `status`, but an approval does not.
    const isRefusal = Number(status) === CLIENT.refused
    return { status: isRefusal ? CLIENT.refused : statusAfterApproval }
  })

/** Returns a lookup for a POST with which the user helps a friend, for example to win a prize. */
const userAmongHelpers = (path: string) => {
  const helpersOfFriend = posted('activity_id', 'target_uid')
  // Search for the user's nickname, because the server does not send the helpers' ids.
  const user = () => ({ user: { nickname: me().nickname } })
  return inList(path, user, helpersOfFriend)
}

/** Returns a lookup that finds the user's share of the money in a "red envelope" campaign. */
const envelopeShare = (state?: Params) =>
  inList(
    'plugin/envelope/records',
    () => ({ user: { id: me().id }, ...state }),
    ({ activity_id }) => ({ activity_id, type: 1 }),
  )

const ANY_RECORD = {}

/** Returns a lookup that finds the user's newest prize in a campaign. */
const prizeIn = (path: string): Lookup => ({
  path,
  query: ({ activity_id }) => ({ activity_id, user_id: me().id, order: 'id.desc' }),
  wanted: ANY_RECORD,
})

const newUpgrade: Lookup = {
  path: 'user/update/application',
  wanted: (sent) => ({ ...posted('account_type_key')(sent), status: 0 }),
}

const newFollowUp = (owner: string, key: string) => inList(`admin/${owner}/follow/list`, posted('content'), posted(key))

function lookupsOf(market: 'sale' | 'rent'): Record<string, Lookup> {
  const added = (kind: string, ...fields: string[]) => inList(`admin/${market}/${kind}/list`, posted(...fields))
  const published = inList(`admin/${market}/list`, (sent) => ({
    ...posted('title', 'phone')(sent),
    ...PUBLISHED,
  }))
  return {
    [`admin/${market}/create`]: published,
    [`admin/${market}/simple-publish`]: published,
    [`admin/${market}/appointment/create`]: added('appointment', 'name', 'phone'),
    [`admin/${market}/appointment/follow/create`]: newFollowUp(`${market}/appointment`, 'appointment_id'),
    [`admin/${market}/demand/create`]: added('demand', 'community_id', 'region', 'zj', 'mj', 'jtyq'),
    [`admin/${market}/demand/follow/create`]: newFollowUp(`${market}/demand`, 'demand_id'),
    [`admin/${market}/entrust/create`]: added('entrust', 'title', 'mj', 'zj', 'fd_phone'),
    [`admin/${market}/entrust/accept`]: changedIn(`admin/${market}/entrust/list`, () => ({
      entrust: 1,
      accept_id: me().id,
    })),
    [`admin/${market}/entrust/cancel`]: changedIn(`admin/${market}/entrust/list`, { entrust: 3 }),
  }
}

/** Where to search after a POST, by the path of the POST. */
const lookups: Partial<Record<string, Lookup>> = {
  ...lookupsOf('sale'),
  ...lookupsOf('rent'),

  // The user's account
  'oauth/unbind': inProfile({ email: '' }),
  'phone/bind': inProfile(posted('phone')),
  'user/close': inProfile({ is_close_apply: 1 }),
  'user/close-cancel': inProfile({ is_close_apply: 0 }),
  'user/update/apply': newUpgrade,
  'user/update/update': newUpgrade,
  'user/clock/mark': { path: 'user/clock/logs', wanted: { has_clocked: 1 } },

  // Orders, payments and withdrawals
  'order/create': inList('order/list', (sent) => ({
    ...posted('good_type', 'good_num')(sent),
    good_attrs: posted('good_id', 'object_type', 'object_id', 'choose_id')(sent),
  })),
  'order/pay': { path: 'order/get', query: posted('order_no'), wanted: { status: 1 }, isNewForSure: true },
  'admin/balance/extract/apply': inList(
    'admin/balance/extract/applications',
    posted('amount', 'account_type', 'account_num'),
  ),
  'admin/balance/extract/cancel': changedIn('admin/balance/extract/applications', { status: 4 }),

  // Bookings, enrolments and prizes
  'appointment/create': inList('admin/appointment/list', posted('object_type', 'object_id', 'name', 'phone')),
  'appointment/create/quickly': inList('admin/appointment/list', posted('object_type', 'object_id')),
  'condo-tour/enroll/create': inList('admin/condo-tour/enroll/list-self', posted('condo_tour_id', 'name', 'phone')),
  'houses/groupbuy/enroll/create': inList(
    'admin/houses/groupbuy/enroll/list-self',
    posted('house_groupbuy_id', 'name', 'phone'),
  ),
  'red-packet/enroll/create': inList('admin/red-packet/enroll/list-self', posted('red_packet_id', 'name', 'phone')),
  'houses/special/enroll/create': {
    path: 'houses/special/get',
    query: ({ house_special_id: id }) => ({ id }),
    wanted: () => ({ enrolls: { user_id: me().id } }),
  },
  'choose-room/coupon/enroll/create': inList('admin/choose-room/coupon/enroll/list-self', ({ coupon_id: id }) => ({
    coupon: { id },
  })),
  'choose-room/deposit/create': {
    path: 'choose-room/room/get',
    query: ({ choose_id: id, room_id }) => ({ id, room_id }),
    wanted: ({ choose_id: id }) => ({ choose_rooms: { id, is_payment: 1 } }),
  },
  'lottery/join/do': prizeIn('lottery/winning/list'),
  'lottery/join/help': userAmongHelpers('lottery/join/helper'),
  'plugin/coins/join/do': prizeIn('plugin/admin/coins/winning/list'),
  'plugin/envelope/open': envelopeShare(),
  'plugin/envelope/help': userAmongHelpers('plugin/envelope/helpers'),
  'plugin/envelope/pick': envelopeShare({ envelope_status: 1 }),

  // Candidates and votes in voting contests, and comments
  'admin/vote/object/create': inList('admin/vote/object/self', posted('project_id', 'title')),
  'admin/vote/object/enroll': inList('admin/vote/object/self', posted('project_id', 'title')),
  // `auth_voted` is the number of the user's votes for the candidate. The lookup only recognises the first vote.
  'vote/pick': { path: 'vote/object/get', query: ({ object_id: id }) => ({ id }), wanted: { auth_voted: 1 } },
  'comment/create': inList('comment/list/self', posted('object_id', 'content')),
  'admin/comment/create': inList('admin/comment/list', ({ pid, content }) => ({
    id: pid,
    sub_comments: { content },
  })),

  // Users' questions, posts, agency news, recommended listings and text templates
  'question/create': inList('question/list', posted('title'), () => ({ user_id: me().id })),
  'admin/moment/create': inList('admin/moment/list', posted('content')),
  'admin/news-company/create': inList('admin/news-company/list', posted('title')),
  'admin/subject-page/create': inList('admin/subject-page/list', posted('title', 'share_desc')),
  'admin/house-template/create': inList('admin/house-template/list', posted('title', 'content')),

  // Users' applications to add a community to the site, or to add floor plans or photos to a community
  'admin/apply/create': inList('admin/apply/list', posted('object_type', 'community_id', 'title')),

  // The clients of brokers and sales advisers
  'admin/client/create': inList('admin/client/open', posted('client_name', 'client_phone')),
  'admin/client/intention/create': inList('admin/client/open', posted('client_name', 'client_phone')),
  'admin/client/revisit/create': inList('admin/client/revisit/list', posted('content'), ({ client_id: id }) => ({
    id,
  })),
  'admin/houses/appointment/create': inList('admin/houses/appointment/list', posted('name', 'phone')),
  'admin/houses/appointment/follow/create': newFollowUp('houses/appointment', 'appointment_id'),
  'admin/houses/help/update': changedIn('admin/houses/help/list', posted('status', 'content')),

  // Distribution: brokers sell new homes for a commission
  'admin/distribution/client/create': inList(
    'admin/distribution/client/list-self',
    posted('distribution_id', 'name', 'phone'),
  ),
  'admin/distribution/client/check': reviewedClient(CLIENT.registered),
  'admin/distribution/client/look': changedIn('admin/distribution/client/list-self', {
    status: CLIENT.viewingRecorded,
  }),
  'admin/distribution/client/look-check': reviewedClient(CLIENT.viewed),
  'admin/distribution/client/success': changedIn('admin/distribution/client/list', { status: CLIENT.sold }),
  'admin/distribution/commission/application/create': inList(
    'admin/distribution/commission/application/list-channel',
    posted('distribution_id', 'amount'),
  ),
  'admin/distribution/commission/application/update/status': changedIn(
    'admin/distribution/commission/application/list-channel',
    posted('status'),
  ),
  'admin/distribution/commission/log/check': changedIn('admin/distribution/commission/log/list', { checked: 1 }),
  'admin/distribution/member/application/check': changedIn(
    'admin/distribution/member/application/list',
    ({ status = 1 }) => ({ status }),
  ),
  'distribution/member/application/create': {
    path: 'distribution/get',
    query: ({ distribution_id: id }) => ({ id }),
    wanted: ({ channel_user_id: id }) => ({ channels: { id, application: {} } }),
  },

  // Brokers who apply to join an agency, and sales advisers who apply to work for a new-home project
  'agent/apply': inList('agent/agencies', ({ agency_id: id }) => ({ id, application: {} })),
  'admin/agent/reject': changedIn('admin/agent/applications', REFUSED),
  'admin/agent/through': changedIn('admin/agent/applications', APPROVED),
  'adviser/house/apply': inList('adviser/house/applications', posted('house_id')),
  'adviser/invitation/through': changedIn('adviser/invitation/list', APPROVED),
  'admin/adviser/through': changedIn('admin/adviser/applications/myhouses', APPROVED),
  'admin/adviser/reject': changedIn('admin/adviser/applications/myhouses', REFUSED),
}

const toNumber = (value: unknown) => Number(value || 0)

/** Whether the server treats two values as equal, for example 1 and "1", or 0 and undefined. */
const isSameValue = (a: unknown, b: unknown) => a === b || toNumber(a) === toNumber(b)

/** Whether a record, or any record in a list, has the wanted values. */
function matches(record: unknown, wanted: unknown): boolean {
  if (Array.isArray(record)) return record.some((each) => matches(each, wanted))
  if (!wanted || typeof wanted !== 'object') return isSameValue(record, wanted)
  const fields = (typeof record === 'string' ? parseBody(record) : record) as Row | undefined
  return !!fields && Object.entries(wanted).every(([key, value]) => matches(fields[key], value))
}

async function find({ path, query = {}, wanted }: Lookup, sent: Params): Promise<Row | undefined> {
  const { data } = await get<Row | Row[]>(path, valuesOf(query, sent), { keep: true })
  return [data].flat().find((record) => matches(record, valuesOf(wanted, sent)))
}

/**
 * Call this before a POST. Resolves to a function that searches for the POST's record, once or for about ten seconds.
 * This function resolves to null if there is no such record, and to undefined if the search has failed.
 */
export async function prepareSearch(path: string, sent: Params) {
  const lookup = lookups[path]
  if (!lookup) return undefined
  const recordBeforePost = lookup.isNewForSure ? undefined : await find(lookup, sent)
  const isNew = (record: Row) => !recordBeforePost || record.id !== recordBeforePost.id
  const search = async () => {
    const record = await find(lookup, sent)
    return record && isNew(record) ? record : null
  }
  return async (isOnce: boolean) => {
    let record: Row | null | undefined
    for (const length of isOnce ? PAUSES.slice(0, 1) : PAUSES) {
      await pause(length)
      record = await search().catch(() => undefined)
      if (record) break
    }
    return record
  }
}
