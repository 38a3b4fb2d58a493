/**
 * Finds out whether a POST took effect although its response was lost. For each endpoint, `lookups` has a function that
 * searches the server for the record that the POST creates or changes.
 */
import { parseBody } from '@/platform/http'
import { get } from './base'
import { session } from './request'
import type { Params, Row } from './types'

/**
 * Checks whether a POST took effect although its response was lost. Searches the server for a record with the values
 * that the POST should have saved, for example a question with the posted title. Resolves to this record, or to
 * undefined if there is none. `sent` is the POST's body.
 *
 * The app also searches once before it sends the POST. A record that already exists at that time proves nothing, so the
 * search after the POST gets it as `earlier`, and ignores it.
 */
type Lookup = (sent: Params, earlier?: Row) => Promise<Row | undefined>
type FromBody = (sent: Params) => Params

/**
 * Normalises a field's value, so that two records can be compared: true becomes 1; false, an empty string and a missing
 * value become 0.
 */
const plain = (value: unknown) => (value === true ? 1 : value || 0)

/**
 * Whether `record` contains all fields of `wanted`, with the same values. Undefined fields of `wanted` are ignored. If
 * `record` is a list, one matching entry is enough.
 */
function matches(record: unknown, wanted: unknown): boolean {
  if (Array.isArray(record)) return record.some((each) => matches(each, wanted))
  if (!wanted || typeof wanted !== 'object') return plain(record) === plain(wanted) || Number(record) === Number(wanted)
  const fields = (typeof record === 'string' ? parseBody(record) : record) as Row | undefined
  return !!fields && Object.entries(wanted).every(([key, value]) => value === undefined || matches(fields[key], value))
}

/**
 * Describes how to find the record that a POST has created or changed: by a GET request to `path`. From the POST's
 * body, `query` makes the parameters of this request, and `wanted` the field values by which the record is recognised.
 */
const recordAt =
  (path: string, query: FromBody, wanted: FromBody): Lookup =>
  async (sent, earlier) => {
    const { data } = await get<Row | Row[]>(path, query(sent), { keep: true })
    const found = [data].flat().find((record) => matches(record, wanted(sent)))
    return earlier && found?.id === earlier.id ? undefined : found
  }

/**
 * Returns a function that searches the newest records of the list at `path` for the one that a POST has created or
 * changed. `wanted` gets the POST's body, and returns the field values that the record must have.
 */
const newestIn = (path: string, wanted: FromBody, query: FromBody = () => ({})) =>
  recordAt(path, (sent) => ({ order: 'created_at.desc', p: 100, ...query(sent) }), wanted)

/**
 * If the response to a POST is lost, the app searches the server for the record that the POST should have created or
 * changed. `same` returns a function that copies the named fields from the POST's body, as criteria for this search.
 * With `same('title')`, the app searches for a record that has the posted title.
 */
const same =
  (...fields: string[]): FromBody =>
  (sent) =>
    Object.fromEntries(fields.map((field) => [field, sent[field]]))

/**
 * Returns a function that checks whether a POST has changed the record with the posted `id`. `state` contains the
 * record's new field values, for example `{ status: 4 }`.
 */
const stateIn = (path: string, state: Params | FromBody) =>
  newestIn(path, (sent) => ({ id: sent.id, ...(typeof state === 'function' ? state(sent) : state) }))

const me = () => session.user() ?? {}

/**
 * Returns a function that checks whether the approval or refusal of a client was saved. Brokers register clients for a
 * new-home project, and the project's manager must approve each step. `newStatus` is the client's status after an
 * approval: 1 (registration approved), 2 (viewing approved) or 3 (home sold). After a refusal, the status is 4.
 */
const registeredClient = (newStatus: number) =>
  stateIn('admin/distribution/client/list', ({ status }) => ({ status: Number(status) === 4 ? 4 : newStatus }))

/** The status of an application, for example to join an agency, after it was approved or refused. */
const [APPROVED, REFUSED] = [{ status: 1 }, { status: 2 }]

/**
 * In some campaigns, users ask their friends to tap a "help" button for them. Returns a function that checks whether
 * the logged-in user has done this for a friend. It searches the list of helpers at `path` for the user's nickname,
 * because this list does not contain the helpers' user ids.
 */
const helperIn = (path: string) =>
  newestIn(path, () => ({ user: { nickname: me().nickname } }), same('activity_id', 'target_uid'))

/**
 * Returns a function that checks whether the user has won money in a "red envelope" campaign. Searches the list of
 * winners for the user. `state` contains further field values that the list entry must have.
 */
const ownShare = (state?: Params) =>
  newestIn(
    'plugin/envelope/records',
    () => ({ user: { id: me().id }, ...state }),
    ({ activity_id }) => ({ activity_id, type: 1 }),
  )

/**
 * Returns a function that requests the newest prize that the user has won in a campaign. The app calls it before and
 * after a lottery draw. If the response to the draw was lost, a new prize shows that the user has won. A draw without a
 * prize cannot be found, because the server only lists prizes.
 */
const ownPrize = (path: string) =>
  recordAt(
    path,
    ({ activity_id }) => ({ activity_id, user_id: me().id, order: 'id.desc' }),
    () => ({}),
  )

/**
 * Returns a function that checks whether a POST has changed the user's profile. `change` returns the profile's new
 * field values, for example the new phone number.
 */
const inProfile = (change: FromBody) => recordAt('user/profile', same(), change)

const newUpgrade = recordAt('user/update/application', same(), (sent) => ({
  ...same('account_type_key')(sent),
  status: 0,
}))

const newestFollowUp = (owner: string, key: string) =>
  newestIn(`admin/${owner}/follow/list`, same('content'), same(key))

/**
 * Returns the lookups for POSTs about resale listings ('sale') or rental listings ('rent'). If the response to a POST
 * is lost, its lookup searches the server for the record that the POST has created or changed.
 */
function lookupsOf(market: 'sale' | 'rent'): Record<string, Lookup> {
  const added = (kind: string, ...fields: string[]) => newestIn(`admin/${market}/${kind}/list`, same(...fields))
  // If the response is lost when a user publishes a listing, search for the published listing. A draft
  // does not count: if publishing costs a fee, the listing stays a draft until the user has paid.
  const published = newestIn(`admin/${market}/list`, (sent) => ({ ...same('title', 'phone')(sent), is_draft: 0 }))
  return {
    [`admin/${market}/create`]: published,
    [`admin/${market}/simple-publish`]: published,
    [`admin/${market}/appointment/create`]: added('appointment', 'name', 'phone'),
    [`admin/${market}/appointment/follow/create`]: newestFollowUp(`${market}/appointment`, 'appointment_id'),
    [`admin/${market}/demand/create`]: added('demand', 'community_id', 'region', 'zj', 'mj', 'jtyq'),
    [`admin/${market}/demand/follow/create`]: newestFollowUp(`${market}/demand`, 'demand_id'),
    [`admin/${market}/entrust/create`]: added('entrust', 'title', 'mj', 'zj', 'fd_phone'),
    [`admin/${market}/entrust/accept`]: stateIn(`admin/${market}/entrust/list`, () => ({
      entrust: 1,
      accept_id: me().id,
    })),
    [`admin/${market}/entrust/cancel`]: stateIn(`admin/${market}/entrust/list`, { entrust: 3 }),
  }
}

export const lookups: Partial<Record<string, Lookup>> = {
  ...lookupsOf('sale'),
  ...lookupsOf('rent'),

  // The user's account
  'oauth/unbind': inProfile(() => ({ email: '' })),
  'phone/bind': inProfile(same('phone')),
  'user/close': inProfile(() => ({ is_close_apply: 1 })),
  'user/close-cancel': inProfile(() => ({ is_close_apply: 0 })),
  'user/update/apply': newUpgrade,
  'user/update/update': newUpgrade,
  'user/clock/mark': recordAt('user/clock/logs', same(), () => ({ has_clocked: 1 })),

  // Orders, payments and withdrawals
  'order/create': newestIn('order/list', (sent) => ({
    ...same('good_type', 'good_num')(sent),
    good_attrs: same('good_id', 'object_type', 'object_id', 'choose_id')(sent),
  })),
  'order/pay': recordAt('order/get', same('order_no'), () => ({ status: 1 })),
  'admin/balance/extract/apply': newestIn(
    'admin/balance/extract/applications',
    same('amount', 'account_type', 'account_num'),
  ),
  'admin/balance/extract/cancel': stateIn('admin/balance/extract/applications', { status: 4 }),

  // Bookings, enrolments and prizes
  'appointment/create': newestIn('admin/appointment/list', same('object_type', 'object_id', 'name', 'phone')),
  'appointment/create/quickly': newestIn('admin/appointment/list', same('object_type', 'object_id')),
  'condo-tour/enroll/create': newestIn('admin/condo-tour/enroll/list-self', same('condo_tour_id', 'name', 'phone')),
  'houses/groupbuy/enroll/create': newestIn(
    'admin/houses/groupbuy/enroll/list-self',
    same('house_groupbuy_id', 'name', 'phone'),
  ),
  'red-packet/enroll/create': newestIn('admin/red-packet/enroll/list-self', same('red_packet_id', 'name', 'phone')),
  'houses/special/enroll/create': recordAt(
    'houses/special/get',
    ({ house_special_id: id }) => ({ id }),
    () => ({ enrolls: { user_id: me().id } }),
  ),
  'choose-room/coupon/enroll/create': newestIn('admin/choose-room/coupon/enroll/list-self', ({ coupon_id: id }) => ({
    coupon: { id },
  })),
  'choose-room/deposit/create': recordAt(
    'choose-room/room/get',
    ({ choose_id: id, room_id }) => ({ id, room_id }),
    ({ choose_id: id }) => ({ choose_rooms: { id, is_payment: 1 } }),
  ),
  'lottery/join/do': ownPrize('lottery/winning/list'),
  'lottery/join/help': helperIn('lottery/join/helper'),
  'plugin/coins/join/do': ownPrize('plugin/admin/coins/winning/list'),
  'plugin/envelope/open': ownShare(),
  'plugin/envelope/help': helperIn('plugin/envelope/helpers'),
  'plugin/envelope/pick': ownShare({ envelope_status: 1 }),

  // Candidates and votes in voting contests, and comments
  'admin/vote/object/create': newestIn('admin/vote/object/self', same('project_id', 'title')),
  'admin/vote/object/enroll': newestIn('admin/vote/object/self', same('project_id', 'title')),
  // If the response to a vote is lost, the app checks whether `auth_voted`, the number of the user's votes for the
  // candidate, has become 1. This only works for the user's first vote. A higher number proves nothing, because the
  // user may also have voted on another phone. So after any other vote, the app asks the user to check the result.
  'vote/pick': recordAt(
    'vote/object/get',
    ({ object_id: id }) => ({ id }),
    () => ({ auth_voted: 1 }),
  ),
  'comment/create': newestIn('comment/list/self', same('object_id', 'content')),
  'admin/comment/create': newestIn('admin/comment/list', ({ pid, content }) => ({
    id: pid,
    sub_comments: { content },
  })),

  // Questions, posts, articles and templates by users
  'question/create': newestIn('question/list', same('title'), () => ({ user_id: me().id })),
  'admin/moment/create': newestIn('admin/moment/list', same('content')),
  'admin/news-company/create': newestIn('admin/news-company/list', same('title')),
  'admin/subject-page/create': newestIn('admin/subject-page/list', same('title', 'share_desc')),
  'admin/house-template/create': newestIn('admin/house-template/list', same('title', 'content')),
  'admin/apply/create': newestIn('admin/apply/list', same('object_type', 'community_id', 'title')),

  // The clients of brokers and sales advisers
  'admin/client/create': newestIn('admin/client/open', same('client_name', 'client_phone')),
  'admin/client/intention/create': newestIn('admin/client/open', same('client_name', 'client_phone')),
  'admin/client/revisit/create': newestIn('admin/client/revisit/list', same('content'), ({ client_id: id }) => ({
    id,
  })),
  'admin/houses/appointment/create': newestIn('admin/houses/appointment/list', same('name', 'phone')),
  'admin/houses/appointment/follow/create': newestFollowUp('houses/appointment', 'appointment_id'),
  'admin/houses/help/update': stateIn('admin/houses/help/list', same('status', 'content')),

  // Distribution: brokers sell new homes for a commission
  'admin/distribution/client/create': newestIn(
    'admin/distribution/client/list-self',
    same('distribution_id', 'name', 'phone'),
  ),
  'admin/distribution/client/check': registeredClient(1),
  'admin/distribution/client/look': stateIn('admin/distribution/client/list-self', { status: 11 }),
  'admin/distribution/client/look-check': registeredClient(2),
  'admin/distribution/client/success': registeredClient(3),
  'admin/distribution/commission/application/create': newestIn(
    'admin/distribution/commission/application/list-channel',
    same('distribution_id', 'amount'),
  ),
  'admin/distribution/commission/application/update/status': stateIn(
    'admin/distribution/commission/application/list-channel',
    same('status'),
  ),
  'admin/distribution/commission/log/check': stateIn('admin/distribution/commission/log/list', { checked: 1 }),
  'admin/distribution/member/application/check': stateIn(
    'admin/distribution/member/application/list',
    ({ status = 1 }) => ({ status }),
  ),
  'distribution/member/application/create': recordAt(
    'distribution/get',
    ({ distribution_id: id }) => ({ id }),
    // If the response to an application is lost, the app searches the project's record for the application. The list
    // `channels` contains the firms that sell the project's homes. There are two kinds of applications:
    // - The user applies to join one of these firms. Its id is `channel_user_id`. If the application was saved, the
    //   firm's entry in the list has an `application`. `{}` matches any application.
    // - A firm applies to be added to the list. There is no `channel_user_id`, and the record never contains such an
    //   application. So search for the id 'none', which no firm has. The app then finds nothing, and asks the user to
    //   check the result.
    ({ channel_user_id: id = 'none' }) => ({ channels: { id, application: {} } }),
  ),

  // Applications: of a broker to join an agency, of a sales adviser to work for a new-home project
  'agent/apply': newestIn('agent/agencies', ({ agency_id: id }) => ({ id, application: {} })),
  'admin/agent/reject': stateIn('admin/agent/applications', REFUSED),
  'admin/agent/through': stateIn('admin/agent/applications', APPROVED),
  'adviser/house/apply': newestIn('adviser/house/applications', same('house_id')),
  'adviser/invitation/through': stateIn('adviser/invitation/list', APPROVED),
  'admin/adviser/through': stateIn('admin/adviser/applications/myhouses', APPROVED),
  'admin/adviser/reject': stateIn('admin/adviser/applications/myhouses', REFUSED),
}
